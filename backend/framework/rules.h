// While it lives, links lead to the server's records, and the records ask about this player: his level, what
// he holds. So the functions by which the client shows costs, limits and chances are the ones by which the
// server takes, caps and draws. Every command and web service runs within one for its player already; another
// one is only needed for somebody else.
//
//   const Rules rules(friendOfHis);
#pragma once
#include <optional>

#include "backend/framework/account.h"
#include "backend/framework/live_events.h"
#include "commands/creatures/cost_reduction.h"
#include "data/framework/own_data.h"
#include "data/framework/running_game.h"

namespace Backend {

class Rules : private Zal::RunningGame {
 public:
  explicit Rules(World& world);
  explicit Rules(Account& player);
  // About nobody, but with the data that this account's game has.
  Rules(World& world, int64_t dataOf);

 private:
  Rules(World& world, Account* player, std::shared_ptr<DataSet> data);

  int64_t ServerTime() const override { return _world.Clock.Time(); }
  int32_t PlayerLevel() const override;
  bool HasActiveSubscription() const override;
  int64_t ResourceAmount(int32_t typeId) const override;
  bool OwnsCollectible(const std::string& guid) const override;
  bool AreReleaseDatesSwitchedOff() const override;
  bool OwnsCreature(const std::string& speciesGuid) const override;
  Engine::Ptr<Zal::ICreature> FindCreature(const Zal::CreatureStaticData& species) const override;
  bool IsInSanctuary(const std::string& speciesGuid) const override;
  Engine::Ptr<Zal::ICreature> NewCreature(const std::string& speciesGuid, int32_t level) const override;
  Engine::Ptr<Zal::IConstraint> MakeConstraint(
      const Engine::Ptr<Zal::ConstraintBaseData>& data) const override;
  int32_t EvolveDnaDiscount(const Zal::CreatureStaticData& species) const override;
  bool IsTutorialComplete() const override;
  int32_t FinishedDroneGames() const override;
  std::string DroneModeGuid() const override;
  int32_t UnlockedRewardArena() const override;
  bool IsChapterCleared(const std::string& chapterGuid) const override;
  int64_t SpecialOfferPurchases(const std::string& trackingId) const override;

  // What the running event takes off, or none.
  Engine::Ptr<Zal::CreatureCostReductionObject> CostReductionOf(const Zal::CreatureStaticData& species) const;

  World& _world;
  Account* const _player;
  const std::shared_ptr<DataSet> _set;
  const Zal::OwnData _data;
  const Zal::CostReduction _costs;
  // Looked up once: the prices are the same during a whole command.
  mutable std::optional<Engine::Ptr<Zal::CreatureCostReductionEvent>> _costReduction;
};

}  // namespace Backend
