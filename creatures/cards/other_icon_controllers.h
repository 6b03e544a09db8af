// Creature cards outside the collection: on the map, in profiles, and in fusions.
#pragma once
#include "creatures/cards/base_icon_controller.h"
#include "creatures/cards/icon_fusion_vfx_sequence.h"
#include "features/forward.h"

namespace Zal {

// A creature that the player met on his way.
class FlyByIconController : public BaseIconController {
 public:
  void ArrangeTemplate() override;
  using BaseIconController::Initialize;
  void Initialize(const Species& data, const Bag& parameters) override;
  void ShowToolTip();
  int32_t GetSortingPriority() const;
};

// One of a player's team. For another player's creature, give the creature; or its species with its level
// and skin in the bag.
class PlayerProfileIconController : public BaseIconController {
 public:
  void ArrangeTemplate() override;
  using BaseIconController::Initialize;
  void Initialize(const Species& data, const Bag& parameters) override;
  void Initialize(const Engine::Ptr<Creature>& creature, const Bag& parameters) override;
  void ShowToolTip();

 private:
  Engine::Ptr<Creature> _creature;  // when one was given
};

// An ingredient of a fusion, whose recipe stands in the bag. A tap opens its sheet, or explains one that the player doesn't
// own.
class CreateIconController : public BaseIconController {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;
  using BaseIconController::Initialize;
  void Initialize(const Species& data, const Bag& parameters) override;
  void RefreshIconState() { UpdateIconState(); }
  void OpenCharacterSheet();
  void ShowToolTip();

 private:
  bool IsOwned() const;

  Engine::Ref<IconFusionVfxSequence> _vfxSequence;
  Engine::Ptr<Recipe> _recipe;
};

// Some omega creatures have more milestones than count where they are to fight: those up to a creature level. If the player
// wants to be told, explains that, once at a time.
void ExplainMilestoneFlooring(int32_t milestoneCreatureLevelMax,
                              const std::vector<Engine::Ptr<Creature>>& creatures);

}  // namespace Zal
