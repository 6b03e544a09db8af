// The states of an ingredient's card. They need the fusion's recipe in the card's bag.
#pragma once
#include "creatures/cards/icon_state_base.h"
#include "data/records/creatures/recipe.h"

namespace Zal {

// The creature is too weak to be fused.
class LvlLockedIconState : public IconStateBase {
 public:
  bool isValid(const CreatureStaticData& data, const Parameters& additional) const override;
  void Enter(const Engine::Ptr<CreatureStaticData>& data, const Engine::Ptr<Parameters>& additional) override;
  void Refresh() override { BindButton(); }
  void Exit() override;
  int32_t GetSortingPriority() const override { return Level5; }

 protected:
  CardLook Look() const override { return CardLook::Locked; }
};

// It is strong enough: its DNA counts against what the fusions take.
class CreateReadyIconState : public IconStateBase {
 public:
  bool isValid(const CreatureStaticData& data, const Parameters& additional) const override;
  void Enter(const Engine::Ptr<CreatureStaticData>& data, const Engine::Ptr<Parameters>& additional) override;
  void Refresh() override;
  void Exit() override;

 private:
  void OnEnabled() override;
  void ShowFusionBar();

  Engine::Ptr<Recipe> _recipe;
  int64_t _fusionMultiplier = 1;  // how many fusions at once
};

}  // namespace Zal
