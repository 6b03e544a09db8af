#include "ui/tournaments/tournament_list_button_controller.h"

#include "core/util/localize.h"
#include "engine/interface/label.h"
#include "events/battle_tab_events.h"
#include "events/player_events.h"
#include "features/tournaments/tournament_event_manager.h"
#include "session/player/player_save.h"
#include "social/championship/alliance_championship_manager.h"
#include "ui/tournaments/popup_tournament_list.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/toaster.h"

namespace Zal {

void TournamentListButtonController::Describe(Engine::Fields& fields) {
  fields("_tournamentButton", _tournamentButton);
  fields("_badge", _badge);
  fields("_timer", _timer);
}

void TournamentListButtonController::ArrangeTemplate() {
  constexpr float TIME = 38;
  PlacePart(*_tournamentButton, {0, TIME, WIDTH, HEIGHT - TIME});
  PlacePart(*_timer, {0, 0, WIDTH, TIME});
  StyleLabel(*_timer->Text, 28, Engine::TextAlignment::Centre);
  _badge->PutOn(*_tournamentButton, {CallToActionId::LiveopsTournament, CallToActionId::ChampionshipReward});
}

// Other places lead here while the page is out of view, too.
void TournamentListButtonController::OnCreated() {
  _listeners.Add(EventDelegate::OpenTournamentMenu, this,
                 &TournamentListButtonController::OpenTournamentListPopup);
}

void TournamentListButtonController::OnEnabled() {
  SetLabel(*_tournamentButton, Localize("IDS_TOURNAMENTS"));
  _listeners.Add(_tournamentButton->Clicked, this, &TournamentListButtonController::OpenTournamentListPopup);
  _listeners.Add(_timer->Callback, this, &TournamentListButtonController::RefreshState);
  _listeners.Add(EventDelegate::TournamentsChanged, this, &TournamentListButtonController::RefreshState);
  _listeners.Add(EventDelegate::TournamentLoaded, this, &TournamentListButtonController::RefreshState);
  _listeners.Add(EventDelegate::TournamentRewardRedeemed, this,
                 &TournamentListButtonController::RefreshState);
  if (AllianceChampionshipManager::IsValid())
    _listeners.Add(AllianceChampionshipManager::Instance().Changed, this,
                   &TournamentListButtonController::RefreshState);
  RefreshState();
}

void TournamentListButtonController::OpenTournamentListPopup() {
  if (_refusal.empty()) return PopupTournamentListController::Open();
  ToasterNotificationCenter::Instance().Post(_refusal);
}

void TournamentListButtonController::RefreshState() {
  constexpr auto KIND = TournamentType::SpecialEvent;
  const PlayerSave& player = PlayerSave::Instance();
  const TournamentEventManager& all = TournamentEventManager::Instance();
  _timer->StopTimer();
  const bool hasAny = !all.GetTournaments(KIND).empty() || AllianceChampionshipManager::Current();
  _tournamentButton->Owner().SetActive(hasAny);
  _refusal = !player.IsPvpUnlocked()                     ? "IDS_TOASTER_TTE_PVP_NOT_UNLOCKED"
             : !player.HasEnoughCreaturesForTournament() ? "IDS_TOASTER_TTE_NOT_ENOUGH_CREATURES"
             : !hasAny                                   ? "IDS_TOASTER_TTE_PVP_UNAVAILABLE"
                                                         : "";
  const bool lacksCreatures = player.IsPvpUnlocked() && !player.HasEnoughCreaturesForTournament();
  if (!_refusal.empty())
    return _timer->Text->SetText(hasAny && lacksCreatures ? Localize("IDS_UNAVAILABLE") : "");
  all.RefreshTournamentCallToAction(KIND);
  if (const auto over = all.GetEarliestGlimraEnd(all.GetAllTournamentsNotCollected(KIND))) {
    if (over->IsRankCalculationDone(NetworkTimer::GetServerTime())) {
      CountDown("IDS_COLLECT_WITHIN", over->Actual.UtcEndAt.ToUnixMilliseconds());
    } else {
      CountDown("IDS_COMPUT_RESULT",
                over->GetTournamentCloseTimeInMillisec() + ITournamentEvent::COMPUTING_DELTA_TIME);
    }
  } else if (const auto active = all.GetEarliestTournamentEnd(all.GetAllActiveTournaments(KIND))) {
    CountDown("IDS_EXPIRES_IN", active->GetTournamentCloseTimeInMillisec());
  } else if (const auto next = all.GetEarliestTournamentStart(all.GetAllUpcomingTournaments(KIND))) {
    CountDown("IDS_STARTS_IN", next->GetTournamentOpenTimeInMillisec());
  } else {
    _timer->Text->SetText(Localize("IDS_ENDED"));
  }
}

void TournamentListButtonController::CountDown(const char* preText, int64_t moment) {
  _timer->SetPreTextLocId(preText);
  _timer->NetTimer.SetEndIn(moment - NetworkTimer::GetServerTime(), TimeUnit::Millisecond);
  _timer->StartTimer();
}

}  // namespace Zal
