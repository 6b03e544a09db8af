// What the popups of milestones and of prestige share: all steps of one creature's track, one below the other, of which
// the player buys the next.
#pragma once
#include "commands/creatures/creature.h"
#include "creatures/growth/track_step.h"
#include "ui/popups/popup.h"

namespace Zal {

class TrackPopup : public Popup {
 public:
  void Describe(Fields& fields) override;

 protected:
  // Who hides the bottom bar, and which popup explains the track.
  TrackPopup(const char* blockerId, std::string_view infoId) : _blockerId(blockerId), _infoId(infoId) {}

  void OnEnabled() override;
  void OnDisabled() override;
  // Shows the track of a creature, which must be the player's own.
  void Begin(const std::string& creatureId, size_t steps, int32_t firstSeen);
  // Brings everything up to date.
  void Refresh();
  void ScrollTo(int32_t step);
  // The player sees what he has bought for some seconds, and then the next step.
  Engine::Routine Celebrate(int32_t bought, float seconds);

  virtual TrackStepView ViewOf(size_t step) const = 0;
  virtual void Buy(size_t step) = 0;
  virtual void WhenClosed() = 0;

  // What is missing: a way to get catalysts, or a word about DNA.
  void OfferRecycling(const Ptr<ResourceCost>& catalyst);
  static void TellOfDna(const char* messageKey, const Ptr<CreatureDNAResource>& dna, int64_t missing);

  const Creature& Shown() const { return *_creature; }
  const TrackAbilities& Abilities() const { return *_abilities; }

 private:
  void Leave();
  void GoToRecycling();
  Engine::Routine Scroll(int32_t step);

  const char* const _blockerId;
  const std::string_view _infoId;
  Ref<Text> _title;
  Ref<Text> _levelText;
  Ref<Button> _catalystsButton;  // how many the player has; leads to where he gets more
  Ref<Engine::SceneObject> _steps;
  Ref<Button> _infoButton;
  Ref<Button> _closeButton;

  Engine::Ptr<Creature> _creature;
  std::optional<TrackAbilities> _abilities;
  std::vector<Ref<TrackStep>> _all;
};

}  // namespace Zal
