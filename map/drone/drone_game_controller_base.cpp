#include "map/drone/drone_game_controller_base.h"

#include <algorithm>

#include "base/values/numbers.h"
#include "base/values/text.h"
#include "base/values/time.h"
#include "commands/map/creature_tracker.h"
#include "content/audio/audio_manager.h"
#include "content/audio/global_sound_handler.h"
#include "data/framework/running_game.h"
#include "data/manager/data_manager.h"
#include "data/records/creatures/creature_class.h"
#include "data/records/creatures/rarity_static_data.h"
#include "engine/core/contains.h"
#include "engine/scene/world.h"
#include "events/audio_events.h"
#include "events/debug_menu_events.h"
#include "events/drone_events.h"
#include "events/game_state_events.h"
#include "map/drone/drone_records.h"
#include "map/habitats/continental_creatures_manager.h"
#include "session/player/player_save.h"
#include "session/player/resource_manager.h"
#include "session/time/operation_uid_generator.h"
#include "ui/popups/generic/popup_ok_cancel.h"

namespace Zal {

namespace {
constexpr float CHARGE_TIME = 0.5f;      // seconds
constexpr float PREMIUM_CHANCE = 0.25f;  // is added to that of a common dart
constexpr int32_t PREMIUM_DNA = 2;       // times as much

void Play(const char* sound) { AudioManager::Instance().PlayAudioEventOneOff(MakeScreenSound(sound)); }

}  // namespace

int32_t DroneGameControllerBase::Held(SorvelResourceType resource) {
  return int32_t(ResourceManager::Instance().GetCurrencyAmount(int32_t(resource)));
}

void DroneGameControllerBase::OnEnabled() {
  using Self = DroneGameControllerBase;
  _listeners.Add(EventDelegate::TargetHitEvent, this, &Self::OnTargetHit);
  _listeners.Add(EventDelegate::DinoHitEvent, this, &Self::OnDinoHit);
  _listeners.Add(EventDelegate::MissedHitEvent, this, &Self::OnMissedHit);
  _listeners.Add(EventDelegate::BackButtonPressedEvent, this, &Self::OnBackButton);
  _listeners.Add(EventDelegate::ResultAnimationCompleted, [this] { Complete(End::Played); });
  _listeners.Add(EventDelegate::EndGameAnimationCompleted, this, &Self::OnFailureShown);
  _listeners.Add(EventDelegate::UpdateDroneScore, [this](DroneScore score) { _score = score; });
  _listeners.Add(EventDelegate::DartIsActiveEvent, [this](bool isActive) {
    _isDartInFlight = isActive;
    if (!isActive && _isResultReady) ShowResult();
  });
  _listeners.Add(EventDelegate::DnaCapCheat, [this](int32_t cap) {
    _setting.DnaCap = cap;
    _hud->SetDna(_dna, cap);
  });
}

void DroneGameControllerBase::SetUp(const Setting& setting) {
  _setting = setting;
  _operationId = OperationUidGenerator::GetOperationUID();
  _hud = GetWorld().Find<DroneUiController>();
  _rules = setting.Species->Rarity()->DroneData.GetOrDefault();
  _creature->SetDinoInfo(setting.Species, _drone->Eye());
  _drone->Initialize(_creature, setting.Darts, setting.PremiumDarts);
  _compass->Follow(_creature->Owner(), _drone->Camera(), _hud->CompassArrow());
  _hud->Begin(setting.Species, _drone, setting.Mode, CHARGE_TIME);
  _hud->SetDna(0, setting.DnaCap);
  _hud->SetHighScore(setting.HighScore);

  _ends.Add(EventDelegate::batteryDepleted, [this] {
    _endReason = "regular";
    EndWhenDartHasLanded();
  });
  if (IsUnlimited()) return _hud->Battery().SetEndless();
  _ends.Add(EventDelegate::DartsDepletedEvent, [this] { Fail("darts failed", "IDS_DRONE_NO_DARTS"); });
  _ends.Add(EventDelegate::DinoEscaped, [this] {
    _creature->Dissolve();
    Fail("dino escaped", "IDS_DRONE_ESCAPED");
  });
  const bool isMember = RunningGame::Current().HasActiveSubscription();
  _hud->Battery().SetLife(setting.BatteryLife * (isMember ? 2.0f : 1.0f), setting.BatteryPercent);
}

void DroneGameControllerBase::OnFrame() {
  if (_drone && _drone->IsEnabled() && _drone->GetDartsFired() > 0) _activeTime += GetWorld().Clock.Delta();
}

// --- Records

std::string DroneGameControllerBase::DroneId() const {
  return Orvex::Format("{0}_{1}_{2}", RunningGame::Current().AccountId(), _startTime, _operationId);
}

void DroneGameControllerBase::RecordStart() {
  _startTime = GetWorld().Clock.UnixMilliseconds() / 1000;
  const auto record = Engine::New<DroneStartEventParameters>();
  record->DroneId = DroneId();
  record->StartBatteryLevel = _setting.BatteryPercent;
  EventDelegate::FireDroneStartEvent(record);
}

void DroneGameControllerBase::DescribeSpecies(DroneEndEventParameters& record) const {
  const CreatureStaticData& species = *_setting.Species;
  record.CreatureName = species.DevName;
  record.CreatureRarity = species.Rarity()->DevName;
  record.CreatureClass = species.CreatureClass()->DevName;
  const auto& slots = PlayerSave::Instance().Get<CreatureTrackerSave>().TrackerSlots;
  record.IsTrackedCreature = Engine::Contains(slots, DataManager::Instance().GetGuid(species),
                                              &CreatureTrackerSlot::TrackedCreature);
  const auto continents = ContinentalCreaturesManager::GetContinentSettings();
  record.IsContinentalCreature = continents && continents->IsContinentalCreature(_setting.Species);
}

Engine::Ptr<DroneEndEventParameters> DroneGameControllerBase::DescribeEnd() const {
  const auto record = Engine::New<DroneEndEventParameters>();
  const Orvex::DateTime start = Orvex::DateTime::FromUnixSeconds(_startTime);
  record->DroneId = DroneId();
  record->StartEpoch = _startTime;
  record->StartDateStringTimestamp = start.ToText();
  record->StartDateString = start.ToText("yyyy-MM-dd");
  record->Duration = GetWorld().Clock.UnixMilliseconds() / 1000 - _startTime;
  record->ActivePlayDuration = static_cast<int64_t>(Orvex::RoundHalfToEven(_activeTime));
  record->StartBatteryLevel = _setting.BatteryPercent;
  record->EndReason = _endReason ? _endReason : _dna < _setting.DnaCap ? "unknown" : "dna_maxout";
  DescribeSpecies(*record);
  record->DnaCollected = _dna;
  record->CurrentScore = _dna;
  record->IsDnaMaxout = _dna >= _setting.DnaCap;
  record->StartDartCount = _setting.Darts + _setting.PremiumDarts;
  record->EndDartCount = record->StartDartCount - DartsFired();
  record->DartUsedCount = DartsFired();
  record->DartHitCount = _hits.Others;
  record->DartPerfectHitCount = _hits.Centre;
  record->DartDinoHitCount = _hits.Body;
  // One that is still in flight counts as a miss.
  record->DartMissCount = DartsFired() - _hits.Others - _hits.Centre - _hits.Body;
  return record;
}

// --- Darts

// A player who learns to fly gets all there is, however badly he aims at what he sees: sooner when he hits.
int32_t DroneGameControllerBase::LeastDna(bool isHit) const {
  return IsUnlimited() ? (_setting.DnaCap + 9) / (isHit ? 5 : 10) : 0;
}

bool DroneGameControllerBase::IsDeflected() const {
  const float more = _drone->LastFiredKind() == DartKind::Premium ? PREMIUM_CHANCE : 0;
  return GetWorld().Random.Value() > _rules->ChanceOfSuccess + more;
}

void DroneGameControllerBase::OnTargetHit(float distanceFromCentre) {
  const float accuracy = _creature->Target().GetAccuracy(distanceFromCentre);
  const bool isDirect = accuracy >= 1, isDeflected = !isDirect && IsDeflected();
  (isDirect ? _hits.Centre : _hits.Others)++;
  _hits.InARow = isDirect ? _hits.InARow + 1 : 0;
  _hits.LongestRow = std::max(_hits.LongestRow, _hits.InARow);
  const int32_t least = _rules->MinDna(), most = _rules->MaxDna();
  const int32_t aimed = isDeflected ? 0
                        : isDirect  ? _rules->CentreDna()
                                    : least + static_cast<int32_t>(accuracy * float(most - least));
  const int32_t times = _drone->LastFiredKind() == DartKind::Premium ? PREMIUM_DNA : 1;
  const int32_t dna = std::max(aimed * times, LeastDna(!isDeflected));
  Play(isDirect ? "Sfx_Drone_Hit_Centre" : isDeflected ? "Sfx_Drone_Deflected" : "Sfx_Drone_Hit");
  if (isDeflected) {
    _creature->Target().PlayDeflected();
  } else {
    _creature->PlayReact();
    _creature->Target().PlayHit(accuracy);
  }
  _hud->ShowDnaGained(dna, isDirect, _hits.InARow);
  EventDelegate::FireDeflectedHitEvent(isDeflected);
  CollectDna(dna);
  CheckDarts();
}

void DroneGameControllerBase::OnDinoHit() {
  Play("Sfx_Drone_Deflected");
  _hits.Body++;
  _hits.InARow = 0;
  _hud->ShowDnaGained(LeastDna(false), false, 0);
  EventDelegate::FireDeflectedHitEvent(true);
  CollectDna(LeastDna(false));
  CheckDarts();
}

void DroneGameControllerBase::OnMissedHit() {
  Play("Sfx_Drone_Miss");
  _hits.Missed++;
  _hits.InARow = 0;
  const int32_t dna = _hud->IsCreatureInSight() ? LeastDna(false) : 0;
  if (dna > 0) {
    _hud->ShowDnaGained(dna, false, 0);
  } else {
    _hud->ShowMiss();
  }
  CollectDna(dna);
  CheckDarts();
}

void DroneGameControllerBase::CollectDna(int32_t amount) {
  if (_isOver) return;
  const int32_t total = _dna + amount;
  const bool endsPhase =
      amount > 0 && total < _setting.DnaCap && total >= _creature->GetPhaseDnaRequirement();
  _dna = std::min(total, _setting.DnaCap);
  _hud->SetDna(_dna, _setting.DnaCap);
  if (endsPhase) EventDelegate::OnPhaseCompleted();
  if (_dna < _setting.DnaCap || !EndsWithAllDna()) return;
  // The player sees his last hit first.
  DeactivateElements();
  _ends.Add(EventDelegate::DroneHitAnimationComplete, this, &DroneGameControllerBase::EndWhenDartHasLanded);
}

void DroneGameControllerBase::CheckDarts() {
  if (!IsUnlimited()) _hud->ShowDarts();
  UpdateObjectives();
  if (IsUnlimited() || _isOver || _isResultReady) return;  // the last dart may have won
  if (_drone->GetDartsLeft() < 1) EventDelegate::FireDartsDepletedEvent();
}

// --- The end

void DroneGameControllerBase::EndWhenDartHasLanded() {
  _isResultReady = true;
  if (!_isDartInFlight) ShowResult();
}

void DroneGameControllerBase::Fail(const char* reason, const char* reasonKey) {
  _endReason = reason;
  DeactivateElements();
  _hud->ShowFailure(reasonKey);
}

// What he won until then is his.
void DroneGameControllerBase::OnFailureShown() {
  if (_dna > 0 || AlwaysShowsResult()) {
    EndWhenDartHasLanded();
  } else {
    Complete(End::Played);
  }
}

void DroneGameControllerBase::ShowResult() {
  _isResultReady = false;
  DeactivateElements();
  _hud->ShowResult(_dna, _setting.DnaCap, CountsHighScore());
}

void DroneGameControllerBase::DeactivateElements() {
  EventDelegate::OnRequestToStopLevelMusic();
  _isOver = true;
  _ends.Clear();
  _drone->SetEnabled(false);
  _hud->Battery().SetEnabled(false);
  _creature->Target().Hide();
}

void DroneGameControllerBase::OnBackButton() {
  if (_isOver) return;
  if (_hud && _hud->IsBackButtonAvailable()) {
    Complete(End::Left);
  } else {
    PopupOkCancel::OfferToQuit();
  }
}

void DroneGameControllerBase::Complete(End end) {
  if (std::exchange(_isCompleted, true)) return;
  if (end == End::Left) _endReason = "back";
  DeactivateElements();
  OnCompleted(end);
}

}  // namespace Zal
