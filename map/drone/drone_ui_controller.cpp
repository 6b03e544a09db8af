#include "map/drone/drone_ui_controller.h"

#include "base/values/text.h"
#include "content/audio/audio_manager.h"
#include "content/audio/global_sound_handler.h"
#include "core/util/localize.h"
#include "data/framework/assets_manager.h"
#include "data/framework/running_game.h"
#include "data/records/map/radar_setting.h"
#include "engine/interface/label.h"
#include "engine/scene/world.h"
#include "events/drone_events.h"
#include "events/game_state_events.h"
#include "ui/widgets/template_parts.h"
#include "ui/widgets/texts/text_plate.h"

namespace Zal {

using Engine::Clamp01;
using Engine::Hex;
using Engine::RectOf;
using Engine::Text;
using Engine::TextAlignment;
using Engine::Vector2;

namespace {

constexpr float HOLD_TIP = 3, FIRST_HOLD_TIP = 0.5f, RELEASE_TIP = 1.5f;  // seconds
constexpr float LOST_TIP = 1;
constexpr float HIT_TIME = 0.9f, RESULT_TIME = 2.8f, FAILURE_TIME = 2;
constexpr float HIT_HEIGHT = 170, HIT_RISE = 150;
constexpr int32_t FEW_DARTS = 3;

void Place(Engine::SceneObject& part, Vector2 anchor, Vector2 offset, Vector2 size) {
  PutPart(part, {}, size);
  RectOf(part).SetAnchors(anchor, anchor);
  RectOf(part).SetAnchoredPosition(offset);
}
void Place(Text& text, Vector2 anchor, Vector2 offset, float size) {
  Place(text.Owner(), anchor, offset, {900, size * 1.5f});
  text.Alignment = TextAlignment::Centre;
  text.FontSize = size;
  text.IsRaycastTarget = false;
  text.SetText("");
}
void Stretch(Engine::Image& image, Vector2 least, Vector2 most) {
  PutPart(image.Owner(), {}, {});
  RectOf(image).SetAnchors(least, most);
  RectOf(image).SetOffsetMin({});
  RectOf(image).SetOffsetMax({});
  image.Colour = Hex(0xFFC94D, 0.35f);
  image.IsRaycastTarget = false;
}

void Play(const char* sound) { AudioManager::Instance().PlayAudioEventOneOff(MakeScreenSound(sound)); }

DartKind OtherThan(DartKind kind) { return kind == DartKind::Common ? DartKind::Premium : DartKind::Common; }
std::string SignOf(DartKind kind) { return kind == DartKind::Common ? "<sprite=19> " : "<sprite=20> "; }

}  // namespace

void DroneUiController::Describe(Engine::Fields& fields) {
  fields("_canvas", _canvas, Engine::OnSameObject{});
  fields("_touchZone", _touchZone);
  fields("_leftEdge", _leftEdge);
  fields("_rightEdge", _rightEdge);
  fields("_nearEdge", _nearEdge);
  fields("_farEdge", _farEdge);
  fields("_aim", _aim);
  fields("_compassArrow", _compassArrow);
  fields("_creatureName", _creatureName);
  fields("_dnaBar", _dnaBar);
  fields("_dnaCount", _dnaCount);
  fields("_highScore", _highScore);
  fields("_dartCount", _dartCount);
  fields("_dartSwitch", _dartSwitch);
  fields("_battery", _battery);
  fields("_hit", _hit);
  fields("_hitDetail", _hitDetail);
  fields("_tip", _tip);
  fields("_backButton", _backButton);
  fields("_result", _result);
}

void DroneUiController::ArrangeTemplate() {
  _canvas->Canvas().SetSortingLayer("HudMiddle");
  Stretch(*_touchZone, {0, 0}, {1, 1});
  _touchZone->SetAlpha(0);
  _touchZone->IsRaycastTarget = true;
  Stretch(*_leftEdge, {0, 0}, {0.012f, 1});
  Stretch(*_rightEdge, {0.988f, 0}, {1, 1});
  Stretch(*_nearEdge, {0, 0}, {1, 0.006f});
  Stretch(*_farEdge, {0, 0.994f}, {1, 1});
  Place(_aim->Owner(), {0.5f, 0.5f}, {}, {10, 10});
  Place(_compassArrow->Owner(), {0.5f, 0.5f}, {}, {10, 10});
  Place(*_creatureName, {0.5f, 1}, {0, -110}, 58);
  Place(_dnaBar->Owner(), {0.5f, 1}, {0, -196}, {460, 50});
  Place(*_dnaCount, {0.5f, 1}, {0, -196}, 36);
  Place(*_highScore, {0.5f, 1}, {0, -256}, 32);
  Place(*_dartCount, {1, 0}, {-150, 130}, 64);
  RectOf(*_dartCount).SetSize({260, 96});
  Place(_dartSwitch->Owner(), {1, 0}, {-150, 250}, {230, 110});
  Place(_battery->Owner(), {1, 1}, {-150, -110}, {220, 56});
  Place(*_hit, {0.5f, 0.5f}, {0, HIT_HEIGHT}, 110);
  Place(*_hitDetail, {0.5f, 0.5f}, {0, HIT_HEIGHT - 90}, 52);
  Place(*_tip, {0.5f, 0}, {0, 400}, 46);  // above the button for other darts
  TextPlate::PutBehind(*_hitDetail);
  TextPlate::PutBehind(*_tip);
  Place(_backButton->Owner(), {0, 1}, {100, -110}, {110, 110});
  Place(_result->Owner(), {0.5f, 0.5f}, {0, 60}, {780, 720});
  _creatureName->IsBold = _hit->IsBold = _hitDetail->IsBold = true;
  _backButton->Clicked.Wire(*this, [](DroneUiController&) { EventDelegate::FireBackButtonPressedEvent(); });
}

void DroneUiController::OnCreated() {
  _touch = _touchZone->Owner().Add<Engine::PointerTrigger>();
  _touch->On(Engine::PointerEventKind::Down).Add([](const auto&) {
    EventDelegate::FireDroneTouchZonePressed();
  });
  _compassArrow->Owner().SetActive(false);
  _dartSwitch->Owner().SetActive(false);
  ShowTip("IDS_DRONE_HOLD_TO_AIM", FIRST_HOLD_TIP);
}

void DroneUiController::OnEnabled() {
  _listeners.Add(EventDelegate::firstTouch, [this] {
    _isCharging = true;
    Play("Sfx_Drone_Aim");
    ShowTip("IDS_DRONE_DRAG_TO_AIM", 0);
  });
  _listeners.Add(EventDelegate::ChargeCancel, this, &DroneUiController::StopCharging);
  _listeners.Add(EventDelegate::FirstShot, this, &DroneUiController::StopCharging);
  _listeners.Add(_dartSwitch->Clicked, [this] {
    _drone->OnDartToggle(OtherThan(_drone->ChosenKind()));
    ShowDarts();
  });
  _listeners.Add(EventDelegate::batteryLow, [] { Play("Sfx_Battery_Warning"); });
  _listeners.Add(EventDelegate::SpawnDroneArrow, [this] { _lostFor = 0; });
  _listeners.Add(EventDelegate::DestroyDroneArrow, [this] { _lostFor = -1; });
}

void DroneUiController::OnFrame() {
  const float seconds = GetWorld().Clock.Delta();
  if (_shownDna != float(_dna)) CountDna(seconds);
  Charge(seconds);
  _aim->ShowCharge(IsHeldBack() ? 0 : _charge);
  UpdateTips(seconds);
  UpdateHit(seconds);
  UpdateEdges();
  if (!_whenEnded || (_endIn -= seconds) > 0) return;
  std::exchange(_whenEnded, nullptr)();
}

// --- The game's numbers

void DroneUiController::Begin(const Engine::Ptr<CreatureStaticData>& species,
                              const Engine::Ref<DroneController>& drone, Mode mode, float chargeSeconds) {
  _species = species;
  _drone = drone;
  _mode = mode;
  _chargeSeconds = chargeSeconds;
  _creatureName->SetText(Localize(species->LocalizedKeyName));
  _aim->SetDotScale(drone->Setting().AimDotScale);
  _dnaBar->Owner().SetActive(mode == Mode::Unlimited);
  if (mode != Mode::Unlimited) _dnaCount->FontSize = 48;  // it stands alone
  if (mode != Mode::Unlimited) return ShowDarts();
  _dartCount->SetText("<sprite=dart> ∞");
  HideBackButton();
}

void DroneUiController::SetDna(int32_t dna, int32_t cap) {
  _dna = dna;
  _dnaCap = cap;
  CountDna(0);
  if (dna == 0) return;
  HideBackButton();
  _highScore->SetText("");
}

// Faster while much is left. How much there is at most only a player who learns to fly should know: he gets all of it.
void DroneUiController::CountDna(float seconds) {
  const float left = float(_dna) - _shownDna, step = seconds * (left > 15 ? 60.0f : 30.0f);
  _shownDna = left > step ? _shownDna + step : float(_dna);
  _dnaBar->SetValue(_dnaCap > 0 ? _shownDna / float(_dnaCap) : 0);
  _dnaCount->SetText(_mode == Mode::Unlimited ? Localize("IDS_RATIO", {int32_t(_shownDna), _dnaCap})
                                              : "<sprite=3> " + std::to_string(int32_t(_shownDna)));
}

void DroneUiController::SetHighScore(int64_t highScore) {
  _highScoreAtStart = highScore;
  _highScore->SetText(highScore > 0 ? Localize("IDS_DRONE_HIGH_SCORE", {highScore}) : "");
}

// The button shows what it switches to.
void DroneUiController::ShowDarts() {
  const DartKind kind = _drone->ChosenKind(), other = OtherThan(kind);
  const int32_t darts = _drone->DartsOf(kind).Left(), others = _drone->DartsOf(other).Left();
  _dartCount->SetText(SignOf(kind) + std::to_string(darts));
  _dartCount->Colour = darts <= FEW_DARTS ? Hex(0xFF8A78) : Engine::Colour();
  SetLabel(*_dartSwitch, SignOf(other) + std::to_string(others));
  _dartSwitch->Owner().SetActive(others > 0);
}

// --- The charge

void DroneUiController::Charge(float seconds) {
  if (!_isCharging || _charge >= 1) return;
  _charge = Clamp01(_charge + seconds / _chargeSeconds);
  if (_charge < 1) return;
  Play("Sfx_Drone_Ready");
  ShowTip("IDS_DRONE_RELEASE_TO_FIRE", RELEASE_TIP);
  EventDelegate::OnShotReady();
}

void DroneUiController::StopCharging() {
  // Who only taps, and has never fired, has to know at once, since his next tap takes the hint away.
  const bool wasTap =
      std::exchange(_isCharging, false) && _charge < 1 && _drone && _drone->GetDartsFired() == 0;
  _charge = 0;
  ShowTip("IDS_DRONE_HOLD_TO_AIM", wasTap ? 0 : _mode == Mode::Unlimited ? FIRST_HOLD_TIP : HOLD_TIP);
}

// While the drone flies back to the creature, no dart leaves that wouldn't hit it. So none looks ready.
bool DroneUiController::IsHeldBack() const {
  return _drone && _drone->IsPulledBack() && !_drone->CreatureInSight();
}

// --- Hints

void DroneUiController::ShowTip(const char* key, float delay) {
  if (delay > 0 && std::string_view(key) != "IDS_DRONE_RELEASE_TO_FIRE") _tip->SetText("");
  _tipKey = key;
  _tipDelay = delay;
}

void DroneUiController::UpdateTips(float seconds) {
  if (_lostFor >= 0) _lostFor += seconds;
  if (_tipKey.empty()) return _tip->SetText("");
  _tipDelay -= seconds;
  // Nobody is told to fire at nothing.
  const bool isReady = _tipKey == "IDS_DRONE_RELEASE_TO_FIRE", wouldMiss = isReady && !IsCreatureInSight();
  // The body is worth a dart only while those have no end.
  const bool isStillAiming =
      isReady && _drone && !(_mode == Mode::Unlimited ? _drone->CreatureInSight() : _drone->TargetInSight());
  const bool isLost = _lostFor >= LOST_TIP;
  const std::string wayBack = Localize("IDS_RETURN_TO_CREATURE");
  // His finger does nothing else now.
  if (_drone && _drone->IsPulledBack() && (!isReady || IsHeldBack())) return _tip->SetText("");
  if (isLost || wouldMiss) return _tip->SetText(wayBack);
  if (_tipDelay <= 0) return _tip->SetText(Localize(isStillAiming ? "IDS_DRONE_DRAG_TO_AIM" : _tipKey));
  if (_tip->GetText() == wayBack) _tip->SetText("");  // he is there again
}

void DroneUiController::UpdateEdges() {
  const DroneController::Edges edges = _drone ? _drone->TouchedEdges() : DroneController::Edges();
  _leftEdge->SetEnabled(edges.Left);
  _rightEdge->SetEnabled(edges.Right);
  _nearEdge->SetEnabled(edges.Near);
  _farEdge->SetEnabled(edges.Far);
}

// --- Hits

void DroneUiController::ShowDnaGained(int32_t amount, bool isCritical, int32_t hitsInARow) {
  _hitAge = 0;
  const int32_t taken = std::min(amount, _dnaCap - _dna);  // the last hit may bring more than is left
  _hit->SetText(taken > 0 && CountsDna() ? "+" + std::to_string(taken) : "");
  _hitDetail->SetText(DescribeHit(amount, isCritical, hitsInARow));
  _row = hitsInARow;
  _hit->Colour = isCritical ? Hex(0xFFD84D) : Hex(0xB8F28A);
  _hitDetail->Colour = isCritical ? Hex(0xFFFFFF) : Hex(0xFFB3A6);
  UpdateHit(0);
}

void DroneUiController::ShowMiss() {
  if (EndsRow(0)) ShowDnaGained(0, false, 0);
}

bool DroneUiController::EndsRow(int32_t hitsInARow) const {
  return hitsInARow == 0 && LeastRow() > 0 && _row >= LeastRow();
}

std::string DroneUiController::DescribeHit(int32_t amount, bool isCritical, int32_t hitsInARow) const {
  if (EndsRow(hitsInARow)) return Localize("IDS_IOT_DRONE_STREAKBROKEN_HIT");
  if (hitsInARow > 1 && LeastRow() > 0) return Localize("IDS_DRONE_HITS_IN_A_ROW", {hitsInARow});
  if (isCritical) return Localize("IDS_DRONE_DIRECT_HIT");
  return amount > 0 ? "" : Localize("IDS_DRONE_SHOOT_CREATURE_FAILED");
}

// It pops up, floats away and fades.
void DroneUiController::UpdateHit(float seconds) {
  if (_hitAge < 0) return;
  _hitAge += seconds;
  const float progress = Clamp01(_hitAge / HIT_TIME), size = 1 + 0.5f * std::max(0.0f, 1 - progress * 6);
  const float alpha = Clamp01((1 - progress) * 3);
  RectOf(*_hit).SetAnchoredY(HIT_HEIGHT + HIT_RISE * progress);
  RectOf(*_hitDetail).SetAnchoredY(HIT_HEIGHT - 90 + HIT_RISE * progress);
  for (const auto& text : {_hit, _hitDetail}) {
    text->SetAlpha(alpha);
    text->Owner().LocalScale = {size, size, 1};
  }
  if (progress < 1) return;
  _hitAge = -1;
  _hit->SetText("");
  _hitDetail->SetText("");
  EventDelegate::OnDroneHitAnimationComplete();
}

// --- The end

void DroneUiController::EndHud() {
  _tipKey.clear();
  _touchZone->Owner().SetActive(false);
  _aim->Owner().SetActive(false);
  _dartSwitch->Owner().SetActive(false);
  _highScore->SetText("");
  _result->Owner().SetActive(false);
  _whenEnded = nullptr;
  EventDelegate::OnDroneUiArrowDisable();
}

void DroneUiController::ShowResult(int32_t dna, int32_t cap, bool countsHighScore) {
  EndHud();
  const DroneScore score = ScoreFor(dna, cap);
  EventDelegate::FireUpdateDroneScore(score);
  if (score == DroneScore::Fail) {
    _result->ShowFailure("IDS_DRONE_BATTERY_EMPTY");
  } else {
    _result->ShowResult(score, *_species, dna, countsHighScore ? dna - _highScoreAtStart : 0);
  }
  _endIn = RESULT_TIME;
  _whenEnded = &EventDelegate::OnResultAnimationCompleted;
}

void DroneUiController::ShowFailure(const std::string& reasonKey) {
  EndHud();
  _result->ShowFailure(reasonKey);
  _endIn = FAILURE_TIME;
  _whenEnded = [] { EventDelegate::OnEndGameAnimationCompleted(); };
}

}  // namespace Zal
