// Lets the player look at what he may get: each kind of reward in the popup that suits it.
#pragma once
#include "data/records/resources/reward_data.h"

namespace Zal {

// The list in which a reward stands, by the words of reports (analytics/hub/tracking_words.h). Without one, they name the page
// that the player sees.
struct RewardPlace {
  const char *Context = nullptr, *SubContext = nullptr;
  int32_t Level = 0;  // of the player, by which the rewards go; none: his present one
  // How an incubator among them is called there, a localisation key; none: by its own name.
  std::string SoldAs = {};
};

struct RewardPreview {
  using Rewards = std::vector<Ptr<RewardData>>;

  // An incubator or a scent.
  static bool HasContents(const RewardData& reward);
  // Several rewards are listed under a title, which is a localisation key.
  static void Open(const Rewards& rewards, const std::string& bundleName = {}, RewardPlace place = {});
};

}  // namespace Zal
