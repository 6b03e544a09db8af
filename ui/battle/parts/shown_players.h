// What the players of a battle are called on the screen, and what stands for them there.
#pragma once
#include <cstdint>
#include <string>

#include "battle/forward.h"
#include "commands/forward.h"
#include "ui/widgets/previews/preview_image_loader.h"

namespace Zal {

// Names end with a number that tells equal ones apart: "Ann#1234" is Ann.
std::string PseudonymOf(const std::string& gamerId);
// Of a player of the running match. Who has no name is "You", or simply the opponent; in the campaign, opponents have none.
std::string ShownNameOf(int64_t accountId);
// His own picture, or the badge that he has chosen. Tells whether there is any; the computer has none.
bool ShowOwnPictureOf(const MatchAccount& account, PreviewImageLoader& picture);
// The same, but who has none, such as the computer, is shown by the creature that leads his team. Tells whether
// there is any.
bool ShowPictureOf(int64_t accountId, PreviewImageLoader& picture);
// The head of a creature, in the look that its own player chose.
void ShowHeadOf(const Unit& unit, PreviewImageLoader& picture);

}  // namespace Zal
