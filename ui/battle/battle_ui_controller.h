// The interface of a battle: the two sides and the time at the top, the health of the creatures over them, and below the
// field what the player can do. It follows the match that runs; its scene is loaded with the battle.
#pragma once
#include "battle/model/game_mode_settings.h"
#include "data/framework/content.h"
#include "ui/battle/banners/ability_banner.h"
#include "ui/battle/banners/ability_traveler.h"
#include "ui/battle/banners/battle_creature_banner.h"
#include "ui/battle/banners/battle_notices.h"
#include "ui/battle/banners/connection_banners.h"
#include "ui/battle/battle_initiative_bar.h"
#include "ui/battle/battle_top_bar_flow.h"
#include "ui/battle/battle_ui_strategy.h"
#include "ui/battle/health_bars/health_bar_ui_controller.h"
#include "ui/battle/health_bars/hp_bar_speed_controller.h"
#include "ui/battle/intro/match_face_off_controller.h"
#include "ui/battle/intro/match_intro_controller.h"
#include "ui/battle/parts/battle_timer.h"
#include "ui/battle/tooltips/creature_touch.h"
#include "ui/shell/ui_canvas.h"
#include "ui/widgets/timer.h"

namespace Zal {

class BattleUiController : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  bool IsSwapTrayOpen() const { return _strategy && _strategy->IsSwapTrayOpen(); }
  const HealthBarUiController& HealthBars() const { return *_healthBars; }

  // Says that others are awaited, in modes of which GameModeSettings::WaitingForOpponent is true.
  void OnShowWaitingForLoading();
  void OnHideWaitingForLoading() { _waiting->Owner().SetActive(false); }

 private:
  void OnEnabled() override;
  void OnFirstFrame() override;
  void OnDisabled() override;

  // A mode's data can put other pieces in place of the usual ones.
  void ReplacePieces(const GameModeSettings& settings);
  Engine::Routine Replace(Engine::Ref<Engine::SceneObject> usual, TemplateLink link);
  void ReplaceBottomBar();
  void PutFaceOffOnTop();
  void AddModeParts(const GameModeSettings& settings);
  void ListenToBattle();
  void SetBattleUiShown(bool isShown);
  void ShowBattleTooltip(const Engine::Ref<Unit>& unit);

  Engine::Ref<UiCanvas> _canvas;
  Engine::Ref<HpBarSpeedController> _speeds;
  Engine::Ref<CatchingUpBanner> _catchingUp;
  Engine::Ref<ConnectionBanner> _connection;
  Engine::Ref<CreatureTouch> _field;
  Engine::Ref<HealthBarUiController> _healthBars;
  Engine::Ref<BattleTopBarFlow> _topBar;
  Engine::Ref<BattleTimer> _timer;
  Engine::Ref<TurnCounter> _turnCounter;
  Engine::Ref<BattleInitiativeBar> _initiativeBar;
  Engine::Ref<BattleCreatureBanners> _creatureBanners;
  Engine::Ref<AbilityBanner> _abilityBanner;
  Engine::Ref<BattleBottomBarController> _bottomBar;
  Engine::Template<BattleBottomBarController> _modeBottomBar;
  Engine::Ref<AbilityTraveler> _abilityTraveler;
  Engine::Ref<TurnBanner> _turnBanner;
  Engine::Ref<ChooseADino> _pickBanner;
  Engine::Ref<Engine::Text> _waiting;
  Engine::Ref<Timer> _waitingTimer;
  Engine::Ref<MatchIntroController> _intro;
  Engine::Ref<MatchFaceOffController> _faceOff;
  std::unique_ptr<BattleUiStrategy> _strategy;
};

}  // namespace Zal
