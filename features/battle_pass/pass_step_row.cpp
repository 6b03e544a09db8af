#include "features/battle_pass/pass_step_row.h"

#include "analytics/hub/tracking_words.h"
#include "commands/battle_pass/battle_pass_messages.h"
#include "core/util/localize.h"
#include "events/mission_events.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

namespace {

constexpr float WIDTH = 860, HEIGHT = 262, NUMBER = 200, SIZE = 0.53f, HEADING = 50, GAP = 20;
constexpr float FREE = -20, PAID = 270;  // where the rewards stand, from the middle of the row
const Engine::Colour PRECIOUS = Engine::Hex(0xFFC94D), REACHED = Engine::Hex(0xB87A1E),
                     AHEAD = Engine::Hex(0x2B4463);

}  // namespace

// --- Over all steps

void PassHeading::Describe(Engine::Fields& fields) {
  fields("_freeText", _freeText);
  fields("_paidText", _paidText);
}

void PassHeading::ArrangeTemplate() {
  Owner().Add<Engine::LayoutElement>().Prefer({WIDTH, HEADING});
  for (const auto& [text, place] : {std::pair(_freeText, FREE), std::pair(_paidText, PAID)}) {
    PutPart(text->Owner(), {place, 0}, {PAID - FREE - 10, HEADING});
    text->Alignment = Engine::TextAlignment::Centre;
  }
  _paidText->Colour = PRECIOUS;
}

void PassHeading::OnEnabled() {
  _freeText->SetText(Localize("IDS_PASS_TRACK_FREE"));
  _paidText->SetText(Localize("IDS_PASS_TRACK_PAID"));
}

// --- Between steps

void PutAmongSteps(const Engine::Component& button, Engine::SceneObject& steps) {
  Engine::SceneObject& place = steps.AddChild("Between");
  place.Add<Engine::LayoutElement>().Prefer({WIDTH, 84});
  auto& way = place.AddChild("Way").Add<Engine::GradientImage>();
  MakeSurface(way, AHEAD);
  PutPart(way.Owner(), {(NUMBER - WIDTH) / 2, 0}, {14, 84 + GAP});
  button.Owner().SetParent(&place, Engine::KeepPlace::Local);
  PutPart(button.Owner(), {}, {460, 84});
}

void PutBefore(const Engine::SceneObject* nextStep, const Engine::Component& button) {
  Engine::SceneObject& place = *button.Owner().Parent();
  place.SetActive(nextStep != nullptr);
  if (!nextStep) return;
  const size_t next = nextStep->SiblingIndex();
  place.SetSiblingIndex(place.SiblingIndex() < next ? next - 1 : next);
}

// --- One step

void TwoTrackRow::Describe(Engine::Fields& fields) {
  fields("_line", _line);
  fields("_node", _node);
  fields("_freeLight", _freeLight);
  fields("_paidLight", _paidLight);
  fields("_stepText", _stepText);
  fields("_freeReward", _freeReward);
  fields("_paidReward", _paidReward);
}

void TwoTrackRow::ArrangeTemplate() {
  Owner().Add<Engine::LayoutElement>().Prefer({WIDTH, HEIGHT});
  constexpr float WAY = (NUMBER - WIDTH) / 2;
  PutPart(_line->Owner(), {WAY, 0}, {14, HEIGHT + GAP});
  PutPart(_node->Owner(), {WAY, 0}, {NUMBER - 24, 84});
  PutPart(_stepText->Owner(), {WAY, 0}, {NUMBER - 34, 80});
  _stepText->Alignment = Engine::TextAlignment::Centre;
  for (const auto& [reward, place] : {std::pair(_freeReward, FREE), std::pair(_paidReward, PAID)}) {
    reward->SetWidth(Engine::RectOf(*reward).Width(), SIZE);
    reward->HideButtonAhead();
    reward->HideFrames();
    PutPart(reward->Owner(), {place, 0}, Engine::RectOf(*reward).Size());
  }
  for (const auto& [light, place] : {std::pair(_freeLight, FREE), std::pair(_paidLight, PAID)}) {
    PutPart(light->Owner(), {place, 20}, {HEIGHT - 40, HEIGHT - 40});
    light->Colour = PRECIOUS;
  }
}

void TwoTrackRow::ShowNumber(const std::string& text, bool isReached) {
  _stepText->SetText(text);
  for (const auto& part : {_line, _node}) MakeSurface(*part, isReached ? REACHED : AHEAD);
}

StepInterest PassStepRow::InterestOf(const BattlePassEvent& season, const BattlePassSave& save,
                                     int32_t step) {
  if (save.CanCollect(season, step, PassTrack::Free) || save.CanCollect(season, step, PassTrack::Paid))
    return StepInterest::Collectable;
  if (step >= save.CountReachableSteps(season)) return StepInterest::None;
  const auto isPrecious = [&](PassTrack track) {
    const auto given = season.GetSteps()[size_t(step)]->GetRewardSafe(int32_t(track));
    return given && given->HighValue && !save.HasCollected(step, track) &&
           !given->ContainsAllOwnedCollectibles();
  };
  if (isPrecious(PassTrack::Paid)) return StepInterest::Precious;
  if (step == save.CurrentStepIndex) return StepInterest::Next;
  return isPrecious(PassTrack::Free) ? StepInterest::Precious : StepInterest::None;
}

Ptr<RewardData> PassStepRow::TreasureOf(const BattlePassEvent& season, int32_t step) {
  for (const PassTrack track : {PassTrack::Paid, PassTrack::Free}) {
    const auto given = season.GetSteps()[size_t(step)]->GetRewardSafe(int32_t(track));
    if (given && given->HighValue && !given->ContainsAllOwnedCollectibles())
      return season.GetReward(step, int32_t(track));
  }
  return nullptr;
}

void PassStepRow::Show(int32_t step) {
  _step = step;
  _level = std::nullopt;
}

void PassStepRow::ShowReward(const BattlePassEvent& season, const BattlePassSave& save, PassTrack track) {
  CollectableReward& cell = *RewardOf(track);
  const auto reward = season.GetReward(_step, int32_t(track));
  cell.Owner().SetActive(bool(reward));
  if (!reward) return;
  cell.LockedText = "IDS_PASS_TOASTER_LOCKEDLVL_PAID";
  cell.AheadText = "IDS_PASS_REWARD_LOCKED";
  cell.ShowWhatComes(reward, {.ShowsBattlePassXp = true,
                              .IsPast = save.HasCollected(_step, track),
                              .Place = {TrackingContextType::BattlePass,
                                        TrackingSubContextType::BattlePassReward, *_level}});
  cell.OnCollect([step = _step, track] {
    CollectBattlePassReward_Request request;
    request.RewardTrack = track;
    request.RewardIndex = step;
    return request;
  });
}

void PassStepRow::Refresh(const BattlePassEvent& season, const BattlePassSave& save) {
  using State = CollectableReward::RewardState;
  const auto data = season.GetSteps()[size_t(_step)];
  if (std::exchange(_level, save.PlayerInitialLevel) != save.PlayerInitialLevel) {
    ShowReward(season, save, PassTrack::Free);
    ShowReward(season, save, PassTrack::Paid);
  }
  for (const PassTrack track : {PassTrack::Free, PassTrack::Paid}) {
    const State state = save.HasAll(season, _step, track)       ? State::Collected
                        : !save.OwnsTrack(track)                ? State::Locked
                        : save.CanCollect(season, _step, track) ? State::ReadyToCollect
                                                                : State::Available;
    if (RewardOf(track)->GetState() != state) {
      RewardOf(track)->SetState(state);
      EventDelegate::FireBattlePassRewardStateChangedEvent(_step);
    }
    const auto given = data->GetRewardSafe(int32_t(track));
    Highlight(track, given && given->HighValue && state != State::Collected);
  }
  ShowNumber(Localize(data->BonusStep ? "IDS_PASS_STEP_BONUS" : "IDS_PASS_STEP", {_step + 1}),
             _step < save.CurrentStepIndex);
}

}  // namespace Zal
