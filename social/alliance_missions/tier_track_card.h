// One track of the alliance's missions: the tier in which the player is with its missions, the incubator that he has
// reached, and a button for the next step.
#pragma once
#include "engine/interface/pointer_event.h"
#include "fx/interface/confetti.h"
#include "social/alliance/guild_icon.h"
#include "social/alliance_missions/guild_mission_row.h"
#include "ui/widgets/rows.h"

namespace Zal {

class TierTrackCard : public Engine::Component {
 public:
  static constexpr float WIDTH = 992;

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;
  void Show(const Ptr<TierTrack>& track);
  static float HeightFor(const TierTrack& track);

 private:
  void OnEnabled() override;
  void ShowIncubator();
  void ShowStep();
  Engine::Routine DoStep();
  void Celebrate();

  Engine::Ref<Engine::GradientImage> _surface;
  Engine::Ref<RewardPreviewLoader> _incubator;
  Engine::Ref<PreviewImageLoader> _trackIcon;
  Engine::Ref<GuildIcon> _guildIcon;
  Engine::Ref<Engine::Text> _stars, _name, _description, _tierText;
  Engine::Ref<Confetti> _confetti;
  Engine::Ref<Engine::Button> _stepButton, _tiersButton;
  Engine::Ref<Engine::SceneObject> _missions;
  Rows<GuildMissionRow> _rows{_missions};

  Ptr<TierTrack> _track;
};

}  // namespace Zal
