// The player's way over the trial isles. A node opens when all are passed that it requires. To win on one costs a ticket: a
// free one first, of which each day brings new ones. Creatures keep their wounds for as long as the event goes on.
#pragma once
#include "backend/rewards/payout.h"
#include "commands/creatures/creature.h"
#include "commands/isles/isle_save.h"
#include "data/records/events/feature_events.h"
#include "data/records/map/isle_node_data.h"

namespace Backend {

struct Isles {
  static constexpr const char* KIND = "isles";
  void Describe(Engine::Fields& fields) {
    fields("save", Save);
    fields("hunt", Hunt);
    fields("former", Former, Engine::Optional{});
  }

  Zal::IOTSave Save;
  std::string Hunt;  // the node on which he flies the drone; empty when he doesn't
  // Of other events, the latest last: who has started once with a wrong clock goes on where he was.
  static constexpr size_t MOST_FORMER = 6;
  std::vector<Zal::IsleProgression> Former;
};

// None when there is none.
Engine::Ptr<Zal::IsleOfTrialsEvent> RunningIsles(World& world);

// As it is now: isles that the player hasn't seen yet begin, once his level opens them.
Zal::IOTSave& IslesOf(Account& player);
// Refuses one that isn't there any more.
Zal::IsleProgression& IsleOf(Account& player, const std::string& event, const std::string& isle);

// A node that the player can pass now.
struct OpenNode {
  Engine::Ptr<Zal::IsleData> Isle;
  Engine::Ptr<Zal::IsleNodeData> Data;
  Zal::IsleProgression* Progress;
  int32_t ScalingLevel;
};
// Refuses one that is closed or passed, and isles that are closed.
OpenNode OpenNodeOf(Account& player, const std::string& event, const std::string& isle,
                    const std::string& node);
// The same for one that he has entered: the isles may have closed meanwhile.
OpenNode EnteredNodeOf(Account& player, const std::string& event, const std::string& isle,
                       const std::string& node);
// The same for one that costs a ticket, of which he must have one.
OpenNode NodeToPayFor(Account& player, const std::string& event, const std::string& isle,
                      const std::string& node);

void TakeTicket(Payout& payout, Account& player, const Zal::IsleData& isle, Zal::IsleProgression& progress);
// Answers the nodes that are open now because of it.
std::vector<std::string> PassNode(Zal::IsleProgression& progress, const std::string& node);

}  // namespace Backend
