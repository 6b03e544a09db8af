// Shows the badge that a player has chosen, in a colour that is his: two people may wear the same one.
//
//   ShowPlayerBadge(*_picture, gamer.IconId, account);   // a Ref<PreviewImageLoader>
#pragma once
#include "ui/widgets/previews/preview_image_loader.h"

namespace Zal {

// Tells whether there is one. An unknown one shows nothing.
bool ShowPlayerBadge(PreviewImageLoader& picture, int64_t gamerIcon, int64_t account);

}  // namespace Zal
