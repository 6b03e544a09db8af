// What the popup that explains a challenge is told (map/popups/popup_challenge_description.h).
#pragma once
#include <string>
#include <vector>

#include "core/params/parameter_key.h"
#include "data/records/battles/pve_challenge_data.h"

namespace Zal {

struct ChallengeDescriptionParameters {
  static constexpr Key<std::string> TITLE = "Title";  // as it is shown
  static constexpr Key<std::vector<Ptr<IDescriptionData>>> DESCRIPTIONS = "Descriptions";
  static constexpr Key<Ptr<IPveDifficulty>> DIFFICULTY = "Difficulty";
  static constexpr Key<int64_t> END_TIME = "EndTime";         // seconds until the event ends
  static constexpr Key<bool> DISPLAY_TIMER = "DisplayTimer";  // false hides the time; without it, it is shown
};

}  // namespace Zal
