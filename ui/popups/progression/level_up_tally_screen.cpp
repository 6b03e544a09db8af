#include "ui/popups/progression/level_up_tally_screen.h"

#include "content/audio/audio_manager.h"
#include "content/audio/global_sound_handler.h"
#include "core/tween/tween.h"
#include "core/util/localize.h"
#include "events/player_events.h"
#include "events/shell_events.h"
#include "ui/shell/ui_manager.h"
#include "ui/widgets/movements.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

namespace {

constexpr Engine::Colour GAIN = Engine::Hex(0x9BE85A), GOLD = Engine::Hex(0xFFC24A);
constexpr float TIME_TO_GROW_IN = 0.6f, COUNTING_TIME = 0.5f, LEAVING_TIME = 0.25f;

}  // namespace

// --- A value

void LevelUpStat::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_currentDna", _current);
  fields("_increment", _increment);
}

void LevelUpStat::ArrangeTemplate() {
  _title->FontSize = 34;
  _current->FontSize = 52;
  _increment->FontSize = 48;
  _increment->IsBold = true;
  _increment->Colour = GAIN;
}

void LevelUpStat::Show(std::string_view nameKey, const LevelUpTallyScreenData::PairData<int32_t>& data) {
  _data = data;
  _title->SetText(Localize(nameKey));
  _current->SetText(std::to_string(data.CurrentData));
  _increment->SetText("+" + std::to_string(data.IncrementData));
  Owner().SetActive(HasGain());
}

Engine::Routine LevelUpStat::CountUp() {
  Start(Pulse(_increment->Owner(), COUNTING_TIME, 0.5f));
  Tween<int64_t> count(COUNTING_TIME, _data.CurrentData, int64_t(_data.CurrentData) + _data.IncrementData,
                       &Interpolation::Interpolate, &Easing::Linear);
  count.OnUpdate.Add([this](int64_t value, float) { _current->SetText(std::to_string(value)); });
  while (count.Play(GetWorld().Clock.Delta())) co_await Engine::NextFrame();
}

// --- The screen

void LevelUpTallyScreenController::Describe(Fields& fields) {
  fields("_light", _light);
  fields("_confetti", _confetti);
  fields("_title", _title);
  fields("_playerLevel", _playerLevel);
  fields("_stats", _stats, Engine::Count{2});
  fields("_continueButton", _continueButton);
  fields("IntroAudioEvent", _introSound);
  fields("StatUpdateAudioEvent", _statSound);
  fields("OutroAudioEvent", _outroSound);
}

void LevelUpTallyScreenController::ArrangeTemplate() {
  _playerLevel->FontSize = 130;
  PutPart(_light->Owner(), {}, {10, 10});
  PutPart(_confetti->Owner(), {}, {1000, 1400});
  _light->Colour = GOLD;
  _introSound = MakeScreenSound("Sfx_LevelUp");
  _statSound = MakeScreenSound("Sfx_Points");
}

void LevelUpTallyScreenController::OnEnabled() {
  Popup::OnEnabled();
  _listeners.Add(_continueButton->Clicked, this, &LevelUpTallyScreenController::OnClick);
  SetBackAction([this] { OnClick(); });
  _topBar = InputBlock("New level", {"TopBar"});
  UIManager::Instance().FreeAllInputs();  // whoever blocked it waits for the player
  _light->ShineBehind(*_playerLevel);
  _confetti->Throw();
  _title->SetText(Localize("IDS_LEVEL_UP"));
  SetLabel(*_continueButton, Localize("IDS_CONTINUE"));
  AudioManager::Instance().PlayAudioEventOneOff(_introSound);
}

void LevelUpTallyScreenController::SetPopupParameters(const Parameters& parameters) {
  const auto tally = parameters.getParam(LEVEL_UP_DATA);
  _playerLevel->SetText(std::to_string(tally.NewLevel));
  _stats[0]->Show("IDS_MAX_DNA_PER_DRONE", tally.Dna);
  _stats[1]->Show("IDS_DNA_PER_DART", tally.Darts);
  Start(CountAll());
}

Engine::Routine LevelUpTallyScreenController::CountAll() {
  Start(PopIn(_playerLevel->Owner(), 0.15f));
  co_await Engine::Seconds(TIME_TO_GROW_IN);
  for (const auto& stat : _stats) {
    if (!stat->HasGain()) continue;
    AudioManager::Instance().PlayAudioEventOneOff(_statSound);
    co_await stat->CountUp();
  }
}

// He needn't wait until all is counted.
void LevelUpTallyScreenController::OnClick() {
  if (!_continueButton->IsInteractable()) return;
  _continueButton->SetInteractable(false);
  _wait = InputBlock("New level seen");
  AudioManager::Instance().PlayAudioEventOneOff(_outroSound);
  Start(Leave());
}

Engine::Routine LevelUpTallyScreenController::Leave() {
  co_await Engine::Seconds(LEAVING_TIME);
  ClosePopup();
  EventDelegate::FirePlayerLevelUpFlowEnded();
}

// However it was closed, the player can go on: nothing may follow that would let him.
void LevelUpTallyScreenController::OnDisabled() {
  if (!UIManager::IsValid()) return;
  _topBar = _wait = {};
  UIManager::Instance().FreeAllInputs();
  EventDelegate::OnShowBottomHud();
}

}  // namespace Zal
