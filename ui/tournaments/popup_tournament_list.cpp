#include "ui/tournaments/popup_tournament_list.h"

#include "commands/tournaments/tournament_save.h"
#include "core/util/localize.h"
#include "engine/interface/layout_element.h"
#include "events/battle_tab_events.h"
#include "events/shell_events.h"
#include "features/live_events/live_events.h"
#include "features/tournaments/tournament_event_manager.h"
#include "features/unlocks/unlock_manager.h"
#include "session/player/player_save.h"
#include "social/leaderboards/open_leaderboard.h"
#include "ui/popups/popup_manager.h"
#include "ui/tournaments/popup_event_reward_list.h"
#include "ui/tournaments/popup_tournament_detail.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/previews/cdn_texture_pool.h"
#include "ui/widgets/toaster.h"

namespace Zal {

namespace {

constexpr float WIDTH = 790, HEIGHT = 184, PRIZE_HEIGHT = 290;  // of one in the list

}  // namespace

// --- One tournament

void TournamentListItemController::Describe(Fields& fields) {
  fields("_picture", _picture);
  fields("_name", _name);
  fields("_remaining", _timer);
  fields("_medal", _medal);
  fields("_score", _score);
  fields("_prize", _prize);
  fields("_openButton", _openButton);
  fields("_leaderboardButton", _leaderboardButton);
  fields("_alliancePoints", _alliancePoints);
  fields("_rewardsButton", _rewardsButton);
}

void TournamentListItemController::ArrangeTemplate() {
  constexpr float MARGIN = 24, PICTURE = 84, PRIZE_SCALE = 0.6f;
  constexpr float LEFT = MARGIN + PICTURE + 16, TEXTS = WIDTH - 220 - 2 * MARGIN - LEFT;
  Owner().Add<Engine::LayoutElement>().PreferredWidth = WIDTH;
  PlaceFromTop(*_picture, MARGIN, 18, {PICTURE, PICTURE});
  PlaceFromTop(*_name, LEFT, 14, {TEXTS, 48});
  PlaceFromTop(*_timer, LEFT, 64, {TEXTS, 40});
  PlaceFromTop(*_medal, MARGIN, 114, {44, 44});
  PlaceFromTop(*_score, MARGIN + 52, 116, {LEFT + TEXTS - MARGIN - 152 - 76, 40});
  PlaceFromTop(*_openButton, WIDTH - 220 - MARGIN, 16, {220, 88});
  PlaceFromTop(*_leaderboardButton, WIDTH - 220 - MARGIN, 112, {220, 60});
  PlaceFromTop(*_rewardsButton, WIDTH - 220 - MARGIN - 72, 112, {60, 60});
  PlaceFromTop(*_alliancePoints, WIDTH - 220 - MARGIN - 72 - 96, 112, {84, 60});
  PlacePart(*_prize, {MARGIN, 16, (WIDTH - 2 * MARGIN) / PRIZE_SCALE, PRIZE_HEIGHT / PRIZE_SCALE});
  _prize->Owner().LocalScale = {PRIZE_SCALE, PRIZE_SCALE, 1};
  _prize->SetCaptionSize(32 / PRIZE_SCALE);
  _prize->SetCaptionWidth((WIDTH - 2 * MARGIN) / PRIZE_SCALE);  // above them, however many they are
  StyleLabel(*_name, 36, Engine::TextAlignment::Left);
  StyleLabel(*_timer->Text, 30, Engine::TextAlignment::Left);
  StyleLabel(*_score, 30, Engine::TextAlignment::Left);
  _name->IsBold = true;
}

void TournamentListItemController::OnEnabled() {
  _listeners.Add(_openButton->Clicked, [this] {
    if (const auto open = OnOpened) open();
  });
  _listeners.Add(_leaderboardButton->Clicked, [this] { OpenLeaderboard(_event); });
  _listeners.Add(_rewardsButton->Clicked, [this] { PopupEventRewardList::OpenFor(_event); });
  _listeners.Add(_alliancePoints->Clicked, [this] {
    const std::string factor = std::to_string(_event->GetSettings().AlliancePointsMultiplier) + "X";
    ToasterNotificationCenter::Instance().PostLocalizedText(Localize("IDS_ALLIANCE_POINT_COUNT", {factor}));
  });
  _listeners.Add(_timer->Callback, [this] {
    if (const auto tell = OnTimeOver) tell();
  });
}

void TournamentListItemController::Initialize(const Engine::Ptr<ITournamentEvent>& tournament) {
  const bool isNew = std::exchange(_event, tournament) != tournament;
  const auto& save = PlayerSave::Instance().Get<TournamentSave>();
  const std::string& picture = tournament->GetSettings().TournamentImage;
  _picture->Owner().SetActive(!picture.empty());
  CdnTexturePool::Show(*_picture, picture);
  _name->SetText(Localize(tournament->GetSettings().TournamentTitle));
  const auto data = tournament->GetTournamentData();
  const auto medal = data && tournament->IsSubscribed() ? data->GetMedalIcon() : std::nullopt;
  const bool isMedalShown = !isNew && _medal->Owner().IsActiveSelf();
  _medal->Owner().SetActive(medal.has_value());
  if (medal && !isMedalShown) _medal->LoadImageFromBundle(*medal);
  _score->SetText(
      tournament->IsSubscribed() ? Localize("IDS_TOURNAMENT_SCORE", {save.GetPlayerScore(*tournament)}) : "");
  const bool isOpenToHim = tournament->IsRunning() && !tournament->IsSubscribed();
  _prize->Owner().SetActive(isOpenToHim);
  Owner().Get<Engine::LayoutElement>()->PreferredHeight = isOpenToHim ? HEIGHT + PRIZE_HEIGHT : HEIGHT;
  if (isOpenToHim) _prize->SetupRewardPreview(*tournament, 0, 0);
  // A ranking begins with the tournament.
  _leaderboardButton->Owner().SetActive(tournament->IsRunning() || tournament->IsOver());
  SetLabel(*_leaderboardButton, Localize("IDS_LEADERBOARD"));
  SetLabel(*_rewardsButton, "<sprite=gift>");
  ShowMultiplier();
  ShowButton();
  ShowTime();
}

void TournamentListItemController::ShowMultiplier() {
  const int64_t multiplier = _event->GetSettings().AlliancePointsMultiplier;
  _alliancePoints->Owner().SetActive(multiplier > 0 && AllianceChampionshipManager::GetActiveChampionship());
  const std::string factor = "x" + std::to_string(multiplier);
  const bool isBonus = multiplier >= 2 && !_event->IsOver();
  SetLabel(*_alliancePoints, isBonus ? "<color=#B3FF00>" + factor + "</color>" : factor);
}

// He has taken part, and waits for what he has won.
bool TournamentListItemController::WaitsForRanks() const {
  const bool isWaiting = _event->IsOver() && _event->IsSubscribed() && !_event->HasCollectedReward();
  return isWaiting && !_event->IsRankCalculationDone(NetworkTimer::GetServerTime());
}

void TournamentListItemController::ShowButton() {
  UnlockManager& unlocks = UnlockManager::Instance();
  constexpr auto FEATURE = Unlockable::Tournament;
  const auto feature = unlocks.DataOf(FEATURE);
  const bool isLocked = feature && !unlocks.IsUnlocked(FEATURE) && !unlocks.CanUnlock(FEATURE);
  _openButton->SetInteractable(!isLocked);
  if (isLocked) return SetLabel(*_openButton, Localize("IDS_TOURNAMENT_LOCKED", {feature->RequiredLevel}));
  const bool canCollect =
      _event->IsOver() && _event->IsSubscribed() && !_event->HasCollectedReward() && !WaitsForRanks();
  SetLabel(*_openButton, Localize(canCollect            ? "IDS_COLLECT"
                                  : _event->IsRunning() ? "IDS_PLAY"
                                                        : "IDS_DETAILS"));
}

void TournamentListItemController::ShowTime() {
  const int64_t now = NetworkTimer::GetServerTime();
  const int64_t opens = _event->GetTournamentOpenTimeInMillisec();
  const int64_t closes = _event->GetTournamentCloseTimeInMillisec();
  const bool waitsForRanks = WaitsForRanks();
  const int64_t next = now < opens     ? opens
                       : waitsForRanks ? closes + ITournamentEvent::COMPUTING_DELTA_TIME
                                       : closes;
  if (next <= now) {
    _timer->StopTimer();
    return _timer->Text->SetText(Localize("IDS_ENDED"));
  }
  _timer->SetPreTextLocId(now < opens     ? "IDS_STARTS_IN"
                          : waitsForRanks ? "IDS_COMPUT_RESULT"
                                          : "IDS_EXPIRES_IN");
  _timer->NetTimer.SetEndIn(next - now, TimeUnit::Millisecond);
  _timer->StartTimer();
}

// --- All of them

void PopupTournamentListController::Open() { PopupManager::Instance().Show(POPUP_ID); }

void PopupTournamentListController::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_message", _message);
  fields("_championship", _championship);
  fields("_tournaments", _tournaments);
  fields("_closeButton", _closeButton);
}

void PopupTournamentListController::OnEnabled() {
  Popup::OnEnabled();
  EventDelegate::FireHideTopButtons();
  _title->SetText(Localize("IDS_TOURNAMENTS"));
  CloseOnClick(_closeButton);
  _listeners.Add(EventDelegate::TournamentsChanged, [this] { Refresh(); });
  _listeners.Add(EventDelegate::TournamentSubscribed, [this](const auto&...) { Refresh(); });
  _listeners.Add(EventDelegate::TournamentLoaded, this, &PopupTournamentListController::Refresh);
  _listeners.Add(EventDelegate::TournamentRewardRedeemed, this, &PopupTournamentListController::Refresh);
  Refresh();
}

void PopupTournamentListController::OnDisabled() { EventDelegate::FireShowTopButtons(); }

void PopupTournamentListController::Refresh() {
  constexpr auto KIND = TournamentType::SpecialEvent;
  const TournamentEventManager& all = TournamentEventManager::Instance();
  std::vector<Engine::Ptr<ITournamentEvent>> tournaments;
  for (const auto& some : {all.GetAllTournamentsNotCollected(KIND), all.GetAllActiveTournaments(KIND),
                           all.GetAllUpcomingTournaments(KIND), all.GetAllEndedTournaments(KIND)})
    tournaments.insert(tournaments.end(), some.begin(), some.end());
  _rows.Show(tournaments, [this](TournamentListItemController& row, const auto& tournament) {
    row.OnTimeOver = [this] { Refresh(); };
    row.OnOpened = [this, tournament] {
      ClosePopup();
      PopupTournamentDetail::OpenFor(tournament);
    };
    row.Initialize(tournament);
  });
  _championship->Refresh();
  const bool isEmpty = all.GetTournaments(KIND).empty() && !_championship->Owner().IsActive();
  _message->Owner().SetActive(isEmpty);
  _message->SetText(Localize("IDS_TOASTER_TTE_PVP_UNAVAILABLE"));
}

}  // namespace Zal
