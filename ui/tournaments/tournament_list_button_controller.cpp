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

namespace {

constexpr auto KIND = TournamentType::SpecialEvent;

bool HasAny() {
  return !TournamentEventManager::Instance().GetTournaments(KIND).empty() ||
         AllianceChampionshipManager::Current();
}

// Why the list stays closed: a localisation key, or empty.
const char* FindRefusal() {
  const PlayerSave& player = PlayerSave::Instance();
  if (!player.IsPvpUnlocked()) return "IDS_TOASTER_TTE_PVP_NOT_UNLOCKED";
  if (!player.HasEnoughCreaturesForTournament()) return "IDS_TOASTER_TTE_NOT_ENOUGH_CREATURES";
  return HasAny() ? "" : "IDS_TOASTER_TTE_PVP_UNAVAILABLE";
}

}  // namespace

void WayToTournaments::Open() {
  const char* const refusal = FindRefusal();
  if (!*refusal) return PopupTournamentListController::Open();
  ToasterNotificationCenter::Instance().Post(refusal);
}

void WayToTournaments::OnCreated() { _listeners.Add(EventDelegate::OpenTournamentMenu, &Open); }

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

void TournamentListButtonController::OnEnabled() {
  SetLabel(*_tournamentButton, Localize("IDS_TOURNAMENTS"));
  _listeners.Add(_tournamentButton->Clicked, &WayToTournaments::Open);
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

void TournamentListButtonController::RefreshState() {
  const PlayerSave& player = PlayerSave::Instance();
  const TournamentEventManager& all = TournamentEventManager::Instance();
  _timer->StopTimer();
  const bool hasAny = HasAny();
  _tournamentButton->Owner().SetActive(hasAny);
  const bool lacksCreatures = player.IsPvpUnlocked() && !player.HasEnoughCreaturesForTournament();
  if (*FindRefusal())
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
