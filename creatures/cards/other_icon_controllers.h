// Creature cards outside the collection: on the map, in profiles and tournaments, and in fusions.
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

// One of the team for a tournament, which stands in the bag.
class TournamentEventIconController : public BaseIconController {
 public:
  void ArrangeTemplate() override;
  using BaseIconController::Initialize;
  void Initialize(const Species& data, const Bag& parameters) override;
  void UpdateIcon() { UpdateIconState(); }
  void OpenCreatureInfo();
  void UpdateCreatureRestriction(bool isCreatureValid);

 private:
  Engine::Ptr<ITournamentEvent> _tournamentEvent;
  int32_t _milestoneLevel = 0;  // as it counts there
};

// An ingredient of a fusion, whose recipe stands in the bag.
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
  void OnCreated() override;
  void OnDestroyed() override { _listeners.Clear(); }

  Engine::Ref<IconFusionVfxSequence> _vfxSequence;
  Engine::Ptr<Recipe> _recipe;
  bool _isInGdnaConversionFlow = false;  // the sheet asks before it is left
  Engine::Listeners _listeners;
};

// An omega creature's milestones count less than it has, and the player wants to be told: explains that, once
// at a time.
void ExplainMilestoneFlooring(const CreatureStaticData& species, int32_t countedLevel, int32_t ownLevel);

}  // namespace Zal
