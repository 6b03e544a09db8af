// The states of the cards that show what the player has of a species, in the order in which a card lists
// them: the first one that is valid applies.
#pragma once
#include "creatures/cards/icon_state_base.h"

namespace Zal {

class OwnedIconState : public IconStateBase {
 public:
  bool isValid(const CreatureStaticData& data, const Parameters& additional) const override;
  void Enter(const Engine::Ptr<CreatureStaticData>& data, const Engine::Ptr<Parameters>& additional) override;
  void Refresh() override;
  void Exit() override;
  int32_t GetSortingPriority() const override { return Level2; }
  // Shows another amount of DNA than there is, until the next refresh.
  void TempUpdateExpBar(int64_t dna);

 private:
  void OnSkinChange(const Engine::Ptr<CreatureStaticData>& species, const std::string& skinId);
  void OnOmegaCreatureAttributeStatChanged(const std::string& creatureId);

  Engine::Ptr<Creature> _creature;
};

// Known, but not owned.
class DiscoveredIconState : public IconStateBase {
 public:
  bool isValid(const CreatureStaticData& data, const Parameters& additional) const override;
  void Enter(const Engine::Ptr<CreatureStaticData>& data, const Engine::Ptr<Parameters>& additional) override;
  void Refresh() override;
  void Exit() override { ClearCard(); }
  int32_t GetSortingPriority() const override { return Level1; }

 protected:
  CardLook Look() const override { return CardLook::NotOwned; }
};

class UndiscoveredIconState : public IconStateBase {
 public:
  bool isValid(const CreatureStaticData&, const Parameters&) const override { return true; }
  void Enter(const Engine::Ptr<CreatureStaticData>& data, const Engine::Ptr<Parameters>& additional) override;
  void Refresh() override { ClearButton(); }
  void Exit() override {}
};

// A creature that the player met on his way.
class FlyByIconState : public IconStateBase {
 public:
  bool isValid(const CreatureStaticData&, const Parameters&) const override { return true; }
  void Enter(const Engine::Ptr<CreatureStaticData>& data, const Engine::Ptr<Parameters>& additional) override;
  void Refresh() override;
  void Exit() override;

 private:
  void UpdateDnaBar();
};

// Only the level, of the player's own creature or of somebody else's.
class ProfileIconState : public IconStateBase {
 public:
  bool isValid(const CreatureStaticData&, const Parameters&) const override { return true; }
  void Enter(const Engine::Ptr<CreatureStaticData>& data, const Engine::Ptr<Parameters>& additional) override;
  void Refresh() override {}
  void Exit() override;
  int32_t GetSortingPriority() const override { return Level2; }
};

}  // namespace Zal
