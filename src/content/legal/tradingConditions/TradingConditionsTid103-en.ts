export { default } from './TradingConditionsTid101-en'
