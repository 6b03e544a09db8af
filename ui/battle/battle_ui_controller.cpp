#include "ui/battle/battle_ui_controller.h"

#include "battle/match/battle_asset_factory.h"
#include "battle/match/match_controller.h"
#include "content/bundles/asset_references.h"
#include "core/device/keep_device_awake.h"
#include "core/util/localize.h"
#include "data/framework/assets_manager.h"
#include "data/records/battles/battle_configuration.h"
#include "events/battle_hud_events.h"
#include "events/health_bar_events.h"
#include "events/match_events.h"
#include "ui/battle/mode_parts.h"
#include "ui/battle/parts/battle_parts.h"
#include "ui/battle/parts/mode_template.h"
#include "ui/battle/tooltips/creature_tool_tip.h"

namespace Zal {

using namespace BattleParts;

void BattleUiController::Describe(Engine::Fields& fields) {
  fields("_canvas", _canvas, Engine::OnSameObject{});
  fields("_speeds", _speeds, Engine::OnSameObject{});
  fields("_catchingUp", _catchingUp, Engine::OnSameObject{});
  fields("_connection", _connection, Engine::OnSameObject{});
  fields("_field", _field);
  fields("_healthBars", _healthBars);
  fields("_bottomBar", _bottomBar);
  fields("_initiativeBar", _initiativeBar);
  fields("_topBar", _topBar);
  fields("_timer", _timer);
  fields("_turnCounter", _turnCounter);
  fields("_creatureBanners", _creatureBanners);
  fields("_abilityBanner", _abilityBanner);
  fields("_abilityTraveler", _abilityTraveler);
  fields("_turnBanner", _turnBanner);
  fields("_pickBanner", _pickBanner);
  fields("_waiting", _waiting);
  fields("_waitingTimer", _waitingTimer);
  fields("_intro", _intro);
  fields("_faceOff", _faceOff);
}

void BattleUiController::ArrangeTemplate() {
  _canvas->Canvas().SetSortingLayer("HudMiddle");
  Owner().Add<KeepDeviceAwake>();
  Place(*_topBar, {0.5f, 1}, {0, -130}, {1060, 176});
  Place(*_timer, {0.5f, 1}, {0, -100}, {200, 110});
  Place(*_turnCounter, {0.5f, 1}, {0, -182}, {210, 46});
  Place(*_turnBanner, {0.5f, 1}, {0, -430}, {760, 96});
  Place(*_pickBanner, {0.5f, 0}, {0, 760}, {760, 96});
  Place(*_creatureBanners, {0.5f, 1}, {0, -360}, {1060, BattleCreatureBanner::SIZE.Y});
  Place(*_abilityBanner, {0.5f, 0}, {0, 330}, {700, 136});
  Place(*_initiativeBar, {0, 0.5f}, {100, 60}, {150, 860});
  PlaceLabel(*_waiting, {0, 120}, {980, 200}, 52);
  _waitingTimer->Owner().SetParent(&_waiting->Owner(), Engine::KeepPlace::Local);
  PlaceLabel(*_waitingTimer->Text, {0, -150}, {400, 90}, 64);
  _waiting->Owner().SetActive(false);
}

void BattleUiController::OnEnabled() {
  if (!MatchController::IsValid()) return;
  _initiativeBar->Owner().SetActive(MatchController::Instance().Settings.IsTeamMode());
  _abilityTraveler->SetTarget(_topBar->PlayerSide());
  _strategy = BattleUiStrategy::Create(*_bottomBar);
  ListenToBattle();
}

void BattleUiController::ReplacePieces(const GameModeSettings& settings) {
  const auto pieces = BattleAssetFactory::GetBattleGameMode(settings.GameMode);
  if (!pieces) return;
  const auto use = [this](const auto& record, auto link, const Engine::Component& usual) {
    const auto piece = record.GetNoWarning();
    if (piece && !((*piece).*link).IsEmpty()) Start(Replace(usual.Owner(), (*piece).*link));
  };
  use(pieces->TopBarTemplate, &TopBar::TopBarTemplate, *_topBar);
  use(pieces->HpBars, &BattleHpBarAsset::PassiveAbilityTemplate, *_abilityBanner);
  use(pieces->InitiativeBarTemplate, &InitiativeBar::InitiativeBarTemplate, *_initiativeBar);
  use(pieces->MatchIntroTemplate, &MatchIntro::MatchIntroTemplate, *_intro);
  use(pieces->MatchFaceOffTemplate, &MatchFaceOff::MatchFaceTemplate, *_faceOff);
  TakeModeTemplate(*this, _modeBottomBar, &BattleGameMode::BottomBarTemplate, &BottomBar::BottomBarTemplate,
                   [this] { ReplaceBottomBar(); });
}

// The battle's phases go on in the new one.
void BattleUiController::ReplaceBottomBar() {
  const Engine::Ref<BattleBottomBarController> usual = _bottomBar;
  _bottomBar = Engine::Instantiate(_modeBottomBar, &Owner());
  _bottomBar->Owner().SetSiblingIndex(usual->Owner().SiblingIndex());
  _strategy = BattleUiStrategy::Create(*_bottomBar);
  GetWorld().Destroy(usual->Owner());
  _strategy->EnterCurrentPhase();
}

Engine::Routine BattleUiController::Replace(Engine::Ref<Engine::SceneObject> usual, TemplateLink link) {
  usual->SetActive(false);
  const auto other = co_await GetObject(link);
  if (other) {
    Engine::Instantiate(*other, &Owner());
    PutFaceOffOnTop();
  } else
    usual->SetActive(true);
}

// Nothing lies over those who are introduced.
void BattleUiController::PutFaceOffOnTop() {
  _faceOff->Owner().SetSiblingIndex(Owner().Children().size() - 1);
}

void BattleUiController::AddModeParts(const GameModeSettings& settings) {
  for (const BattleModeParts::Part& part : GetWorld().Get<BattleModeParts>().All) {
    if (part.IsPartOf(settings)) part.Add(Owner());
  }
  PutFaceOffOnTop();
  if (!settings.IsBossMode()) return;
  // The boss stands in the middle.
  RectOf(*_timer).SetAnchoredPosition({400, -90});
  RectOf(*_turnCounter).SetAnchoredPosition({400, -164});
}

void BattleUiController::OnDisabled() { _strategy.reset(); }

void BattleUiController::OnFirstFrame() {
  if (!_strategy) return;
  ReplacePieces(MatchController::Instance().Settings);
  AddModeParts(MatchController::Instance().Settings);
  _strategy->EnterCurrentPhase();
  if (!MatchController::Instance().IsMatchStarted()) OnShowWaitingForLoading();
}

void BattleUiController::ListenToBattle() {
  using namespace EventDelegate;
  _listeners.Add(HealthBarClickedEvent, this, &BattleUiController::ShowBattleTooltip);
  _listeners.Add(InitiativeBarCardHoldEvent, this, &BattleUiController::ShowBattleTooltip);
  _listeners.Add(MatchStarted, [this](const Engine::Ptr<Parameters>&) { OnHideWaitingForLoading(); });
  _listeners.Add(EventDelegate::ShowFaceOff, this, &BattleUiController::OnHideWaitingForLoading);
  _listeners.Add(FaceOffAnimationDone, [this] {
    if (!MatchController::Instance().IsMatchStarted()) OnShowWaitingForLoading();
  });
  _listeners.Add(ShowBattleUi, [this] { SetBattleUiShown(true); });
  _listeners.Add(HideBattleUi, [this](bool) { SetBattleUiShown(false); });
  _listeners.Add(OnShowCatchingUpBanner, [this] { SetBattleUiShown(false); });
  _listeners.Add(OnHideCatchingUpBanner, [this] {
    SetBattleUiShown(true);
    _strategy->EnterCurrentPhase();
  });
}

void BattleUiController::SetBattleUiShown(bool isShown) {
  _bottomBar->Owner().SetActive(isShown);
  _healthBars->Owner().SetActive(isShown);
  if (isShown) EventDelegate::FireCheckIfCreatureHasAEPs();
}

void BattleUiController::OnShowWaitingForLoading() {
  const GameModeSettings& settings = MatchController::Instance().Settings;
  if (!settings.WaitingForOpponent()) return;
  const std::string who = settings.GameMode == GameMode::Raid ? "ALLIES" : "OPPONENT";
  _waiting->SetText(Localize("IDS_BATTLE_ERROR_WAITING_FOR_" + who + "_TITLE") + "\n<size=65%>" +
                    Localize("IDS_BATTLE_ERROR_WAITING_FOR_" + who + "_DESC") + "</size>");
  _waiting->Owner().SetActive(true);
  const auto battles = GetConfiguration<BattleConfiguration>();
  _waitingTimer->NetTimer.SetEndIn(battles ? battles->MatchWaitingForReadyTimeout / 1000 : 0,
                                   TimeUnit::Second);
  _waitingTimer->StartTimer();
}

void BattleUiController::ShowBattleTooltip(const Engine::Ref<Unit>& unit) {
  if (unit) CreatureToolTip::Show(*unit, Owner());
}

}  // namespace Zal
