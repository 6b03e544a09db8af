// What the player sees of a creature on the board: its name and level, its health, the effects on it with their turns,
// and whether it acts first. Health falls when a hit is seen, not when the server's answer arrives. While an ability is
// held, the bar tells what it would do. A tap asks for more.
#pragma once
#include "battle/model/speed_bar_trigger.h"
#include "creatures/cards/card_icons.h"
#include "engine/interface/canvas_group.h"
#include "engine/interface/image.h"
#include "engine/interface/text.h"
#include "ui/battle/banners/player_name_banner.h"
#include "ui/battle/health_bars/damage_text_controller.h"
#include "ui/battle/parts/health_follower.h"
#include "ui/battle/tooltips/resistance_banner.h"
#include "ui/widgets/hold_event_trigger.h"

namespace Zal {

class HealthBar : public HealthFollower {
 public:
  static constexpr float WIDTH = 400, HEIGHT = 150;
  static constexpr Engine::Vector2 TEXTS{0, -380};  // on the creature's body, below its bar
  using SpeedBarTriggerEnum = SpeedBarTrigger;

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  void SetUnit(const Engine::Ref<Zal::Unit>& unit) override;
  // It goes on following its creature while it can't be seen.
  void SetVisible(bool isVisible);
  // Says instead of the usual one who is faster. It stays where it stands within the bar.
  void UseSpeedSign(Engine::Text& sign);
  bool IsVisible() const { return _look->Alpha > 0; }
  DamageTextController& Texts() const { return *_damageTexts; }
  // With the name of its player, while that stands over it.
  float Height() const { return HEIGHT + _playerNameBanner->Height(); }

 private:
  void OnEnabled() override;
  void OnFrame() override;
  void OnDisabled() override;

  void OnHealthChanged(int32_t amount) override;
  void ChooseSize();
  void ShowName(bool isComing);
  // Behind all that the bar says just now.
  void FitPlate();
  void ShowEffects();
  std::string TextOfEffects(bool withNames) const;
  void ShowBleeding();
  void ShowSpeed(SpeedBarTrigger trigger);
  void ShowPreview(const Engine::Ref<Zal::Unit>& attacker, int32_t abilityIndex);
  void ShowTarget(const AbilityPreview& preview);
  Engine::Routine ShowOffBoosts();
  void HidePreview();

  Engine::Ref<Engine::Image> _face;
  Engine::Ref<HoldEventTrigger> _hold;
  Engine::Ref<Engine::CanvasGroup> _look;
  Engine::Ref<Engine::GradientImage>
      _targetFrame;  // around whom a held ability would meet, in battles of teams
  Engine::Ref<Engine::GradientImage> _ground, _track, _previewStrip, _strip;
  Engine::Ref<Engine::GradientImage> _rarity;         // around the bar, in its colour
  Engine::Ref<Engine::Image> _boosts;                 // for a creature that has any
  Engine::Ref<Engine::GradientImage> _loss;           // what has just been lost, until it runs out
  Engine::Ref<Engine::GradientImage> _bleeding;       // what wounds will take next
  Engine::Ref<CreatureClassIcon> _creatureClass;      // while the player chooses whom to send in
  std::vector<Engine::Ref<Engine::Image>> _segments;  // between the bodies of a tiny creature
  Engine::Ref<Engine::Text> _name, _hpText, _speedText, _effects;
  Engine::Ref<ResistanceBanner> _resistanceBanner;
  Engine::Ref<DamageTextController> _damageTexts;
  Engine::Ref<PlayerNameBanner> _playerNameBanner;

  bool _isSmall = false, _isWounded = false;
  float _shownRatio = 0, _formerRatio = 0;
  std::string _previewText;
  size_t _effectsState = 0;
  std::set<int32_t> _effectsToCome;  // by their ids: of an ability that is still being played
};

}  // namespace Zal
