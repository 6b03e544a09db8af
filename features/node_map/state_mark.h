// One character for how far the player is with a mission, or with a chapter: wherever several difficulties stand side by side.
#pragma once
#include "commands/campaign/campaign_entity_state.h"

namespace Zal {

constexpr const char* MarkOf(CampaignEntityState state) {
  switch (state) {
    case CampaignEntityState::Completed:
      return "★";
    case CampaignEntityState::Cleared:
      return "✓";
    default:
      return "☆";
  }
}

}  // namespace Zal
