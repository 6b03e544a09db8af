// How far the player is with a mission, or with whatever has missions in it: a chapter, a course, the campaign.
#pragma once
#include <cstdint>

namespace Zal {

enum class CampaignEntityState : int32_t {
  Locked,
  Unlocked,
  Cleared,    // won, but something beyond that is left to do
  Completed,  // nothing is left
  Inexistant  // the current campaign doesn't have it
};

}  // namespace Zal
