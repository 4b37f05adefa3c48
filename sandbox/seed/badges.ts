/*
 * Builds two lists of tenant settings for seeded brands: one pill label for each colour given, and
 * image badges that point to files in the owner's icons folder.
 */
import type { TenantSettings } from '@/services/contracts'

const everywhere = ['mobileApp', 'mobileBrowser', 'desktopBrowser', 'kiosk', 'browser']

export const labelStyles = (colours: { new: string; popular: string }): TenantSettings['labels'] =>
  Object.entries(colours).map(([key, backgroundColour]) => ({
    key,
    styles: [
      {
        channels: everywhere,
        type: 'pill',
        textColour: '#ffffff',
        backgroundColour,
        font: { weight: 700, size: '12px' },
        position: { vertically: 'top', horizontally: 'left' },
        margin: '8px',
        padding: '2px 10px',
        border: { width: '0', style: 'solid', color: 'transparent', radius: '999px' },
      },
    ],
  }))

/**
 * The id is part of the file name as well, so `hot` needs a `badge-hot.svg` there.
 */
export const productBadges = (owner: string): TenantSettings['productBadges'] =>
  ['vegan', 'hot'].map((id) => ({
    id,
    imageUrl: `/cdn/static/${owner}/images/icons/badge-${id}.svg`,
  }))
