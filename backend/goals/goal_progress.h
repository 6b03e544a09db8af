// A deed (backend/framework/deeds.h) that may bring players' goals forward: those of missions, achievements, the guide
// and alliances. All count in the same way, which is written down once, in this folder. Whoever keeps goals hears of
// it, and adds it to each that is open:
//
//   deeds.On<GoalProgress>([](Account& player, const GoalProgress& done) {
//     for (auto& [guid, goal] : player.Get<Goals>().Open)
//       if (done.AddTo(player, RequirementOf(guid), goal.Progress)) …   // it has changed: tell the player
//   });
//
// A new goal begins with BeginGoal, since some ask for what the player has already.
//
// To make another deed count, write what it is worth to a kind of requirement, and list it:
//
//   void OpenDrop(const SupplyDropOpened& drop, const SupplyDepotCollectionRequirement& asked, Tally& tally) { tally.Add(1); }
//   const Area MAP_GOALS([](Deeds& deeds) { Count(deeds, &OpenDrop); });
#pragma once
#include <functional>

#include "backend/framework/area.h"
#include "backend/framework/deeds.h"
#include "backend/player/tally.h"
#include "data/records/features/requirement_data.h"

namespace Backend {

class GoalProgress {
 public:
  using Worth = std::function<void(const Zal::RequirementData&, Tally&)>;
  explicit GoalProgress(Worth worth) : _worth(std::move(worth)) {}

  // Whether the amount has changed. It never goes beyond what is asked.
  bool AddTo(Account& player, const Zal::RequirementData& requirement,
             OrvexNet::GameServerMap& progress) const;

 private:
  Worth _worth;
};

// With what the player has already, where that counts.
void BeginGoal(Account& player, const Zal::RequirementData& requirement, OrvexNet::GameServerMap& progress);
bool IsReached(const Zal::RequirementData& requirement, const OrvexNet::GameServerMap& progress);

// All for the same deed, so that each goal is looked at once.
template <class Deed, class... Requirements>
void Count(Deeds& deeds, void (*... worth)(const Deed&, const Requirements&, Tally&)) {
  deeds.On<Deed>([=](Account& player, const Deed& deed) {
    const auto apply = [&]<class Requirement>(void (*to)(const Deed&, const Requirement&, Tally&),
                                              const Zal::RequirementData& requirement, Tally& tally) {
      if (const auto* const asked = dynamic_cast<const Requirement*>(&requirement)) to(deed, *asked, tally);
    };
    player.Did(GoalProgress([&](const Zal::RequirementData& requirement, Tally& tally) {
      (apply(worth, requirement, tally), ...);
    }));
  });
}

}  // namespace Backend
