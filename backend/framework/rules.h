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
  int32_t PlayerLevel() const override { return _world.Answers.PlayerLevel(_player); }
  bool HasActiveSubscription() const override { return _world.Answers.HasActiveSubscription(_player); }
  int64_t ResourceAmount(int32_t typeId) const override {
    return _world.Answers.ResourceAmount(_player, typeId);
  }
  bool OwnsCollectible(const std::string& guid) const override {
    return _world.Answers.OwnsCollectible(_player, guid);
  }
  bool AreReleaseDatesSwitchedOff() const override {
    return _world.Answers.AreReleaseDatesSwitchedOff(_player);
  }
  bool IsSwitchedOff(std::string_view part) const override;
  bool OwnsCreature(const std::string& speciesGuid) const override {
    return _world.Answers.OwnsCreature(_player, speciesGuid);
  }
  Engine::Ptr<Zal::ICreature> FindCreature(const Zal::CreatureStaticData& species) const override {
    return _world.Answers.FindCreature(_player, species);
  }
  bool IsInSanctuary(const std::string& speciesGuid) const override {
    return _world.Answers.IsInSanctuary(_player, speciesGuid);
  }
  Engine::Ptr<Zal::ICreature> NewCreature(const std::string& speciesGuid, int32_t level) const override;
  Engine::Ptr<Zal::IConstraint> MakeConstraint(
      const Engine::Ptr<Zal::ConstraintBaseData>& data) const override;
  int32_t EvolveDnaDiscount(const Zal::CreatureStaticData& species) const override;
  bool IsTutorialComplete() const override { return _world.Answers.IsTutorialComplete(_player); }
  int32_t FinishedDroneGames() const override { return _world.Answers.FinishedDroneGames(_player); }
  std::string DroneModeGuid() const override { return _world.Answers.DroneModeGuid(_player); }
  int32_t UnlockedRewardArena() const override { return _world.Answers.UnlockedRewardArena(_player); }
  bool IsChapterCleared(const std::string& chapterGuid) const override {
    return _world.Answers.IsChapterCleared(_player, chapterGuid);
  }
  int64_t SpecialOfferPurchases(const std::string& trackingId) const override {
    return _world.Answers.SpecialOfferPurchases(_player, trackingId);
  }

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
