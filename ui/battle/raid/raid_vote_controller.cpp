#include "ui/battle/raid/raid_vote_controller.h"

#include <algorithm>
#include <cmath>

#include "battle/match/match_controller.h"
#include "core/util/localize.h"
#include "data/manager/data_manager.h"
#include "data/records/events/event_settings.h"
#include "engine/interface/label.h"
#include "engine/scene/world.h"
#include "events/battle_hud_events.h"
#include "events/emote_events.h"
#include "events/line_events.h"
#include "events/match_events.h"
#include "features/raids/votes/votes.h"
#include "session/time/network_timer.h"
#include "ui/battle/parts/battle_parts.h"

namespace Zal {

using namespace BattleParts;

namespace {

constexpr int64_t LONGEST_DELAY = 5000;  // milliseconds

}  // namespace

void RaidVoteController::Describe(Engine::Fields& fields) {
  fields("_surrenderButton", _surrenderButton);
  fields("_confirmation", _confirmation);
  fields("_question", _question);
  fields("_startVoteButton", _startVoteButton);
  fields("_cancelVoteButton", _cancelVoteButton);
  fields("_voteBanner", _voteBanner);
}

void RaidVoteController::ArrangeTemplate() {
  GatherOverScreen(*this);
  Place(*_surrenderButton, {0.5f, 1}, {400, -232}, {250, 76});
  Place(*_confirmation, {0.5f, 0.62f}, {}, {900, 260});
  _confirmation->Colour = NIGHT;
  for (Engine::SceneObject* const part :
       {&_question->Owner(), &_startVoteButton->Owner(), &_cancelVoteButton->Owner()})
    part->SetParent(&_confirmation->Owner(), Engine::KeepPlace::Local);
  PlaceLabel(*_question, {0, 60}, {860, 100}, 44);
  PutPart(_startVoteButton->Owner(), {-200, -60}, {340, 100});
  PutPart(_cancelVoteButton->Owner(), {200, -60}, {340, 100});
}

void RaidVoteController::OnEnabled() {
  SetLabel(*_surrenderButton, Localize("IDS_RAID_SURRENDER"));
  SetLabel(*_startVoteButton, Localize("IDS_RAID_VOTE_YES"));
  SetLabel(*_cancelVoteButton, Localize("IDS_RAID_VOTE_NO"));
  _question->SetText(Localize("IDS_RAID_SURRENDER_BATTLE_BUTTON"));
  for (Engine::Component* const part :
       {static_cast<Engine::Component*>(&*_surrenderButton), static_cast<Engine::Component*>(&*_confirmation),
        static_cast<Engine::Component*>(&*_voteBanner)})
    SetShown(*part, false);

  _listeners.Add(_surrenderButton->Clicked, [this] {
    SetShown(*_surrenderButton, false);
    SetShown(*_confirmation, true);
    _open = OpenPanel([this] { ShowSurrenderButton(); });
  });
  _listeners.Add(_cancelVoteButton->Clicked, this, &RaidVoteController::ShowSurrenderButton);
  _listeners.Add(_startVoteButton->Clicked, [this] { Submit(true); });
  _listeners.Add(_voteBanner->ButtonVoteYes->Clicked, [this] { Submit(true); });
  _listeners.Add(_voteBanner->ButtonVoteNo->Clicked, [this] { Submit(false); });

  using namespace EventDelegate;
  _listeners.Add(SubmitVoteResultEvent, [this](const Ptr<SubmitVote_Response>& answer) {
    OnVote(answer->Result == CommandResults::OK ? answer->Vote : nullptr);
  });
  _listeners.Add(GetVoteInProgressResultEvent, [this](const Ptr<GetVoteInProgress_Response>& answer) {
    OnVote(answer->Result == CommandResults::OK ? answer->Vote : nullptr);
  });
  _listeners.Add(VoteMessageResultEvent, [this](const Ptr<Vote_Response>& event) { OnVote(event->Vote); });
  _listeners.Add(StartCatchingUpEvent, &AskForVoteInProgress);
  _listeners.Add(LineReturned, &AskForVoteInProgress);
  _listeners.Add(MatchPhaseActionChoiceEnter, [this] {
    const bool isKnown = _surrenderButton->Owner().IsActive() || _confirmation->Owner().IsActive() ||
                         _voteBanner->Owner().IsActive();
    if (!isKnown) AskForVoteInProgress();
  });
}

void RaidVoteController::OnDisabled() { _open = {}; }

void RaidVoteController::HideQuestion() {
  SetShown(*_confirmation, false);
  _open = {};
}

void RaidVoteController::Submit(bool isFor) {
  HideQuestion();
  _voteBanner->HideVoteButtons();
  SubmitVote(isFor);
}

void RaidVoteController::OnVote(const Ptr<VoteData>& vote) {
  // What was said while the line was away may be over by now.
  const bool isOver = vote && vote->EndVoteTimestamp + LONGEST_DELAY < NetworkTimer::GetServerTime();
  if (!vote || isOver) {
    const bool isAsked = _confirmation->Owner().IsActive();  // whether he is sure; the answer may come late
    if (!isAsked && !_voteBanner->Owner().IsActive()) ShowSurrenderButton();
    return;
  }
  SetShown(*_surrenderButton, false);
  HideQuestion();
  if (!_voteBanner->Owner().IsActive())
    EventDelegate::FireHideEmoteTrayEvent();  // it would lie over the question
  // A single player doesn't wait for others.
  SetShown(*_voteBanner, vote->VoteCountNeeded > 1);
  _voteBanner->Show(*vote);
}

void RaidVoteController::ShowSurrenderButton() {
  HideQuestion();
  SetShown(*_surrenderButton, true);
}

void RaidVoteController::OnFrame() {
  if (_voteBanner->Owner().IsActive() && _voteBanner->IsOver()) EndBanner();
  if (_cooldown <= 0) return;
  _cooldown = std::max(_cooldown - GetWorld().Clock.Delta(), 0.0f);
  _surrenderButton->SetInteractable(_cooldown == 0);
  const std::string left = _cooldown > 0 ? " " + std::to_string(std::lround(std::ceil(_cooldown))) : "";
  SetLabel(*_surrenderButton, Localize("IDS_RAID_SURRENDER") + left);
}

void RaidVoteController::EndBanner() {
  if (_voteBanner->FirstVoter() == MatchController::Instance().MyAccountId) {
    const auto times = DataManager::Instance().Data.VoteConfiguration.Get();
    _cooldown = times ? static_cast<float>(times->CooldownVoteStarter) : 0;
  }
  _voteBanner->Clear();
  SetShown(*_voteBanner, false);
  ShowSurrenderButton();
}

}  // namespace Zal
