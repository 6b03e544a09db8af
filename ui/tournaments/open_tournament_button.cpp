#include "ui/tournaments/open_tournament_button.h"

#include "core/util/localize.h"
#include "engine/interface/label.h"
#include "events/battle_tab_events.h"
#include "events/player_events.h"
#include "features/tournaments/tournament_event_manager.h"
#include "session/player/player_save.h"
#include "ui/tournaments/popup_tournament_detail.h"
#include "ui/widgets/card_parts.h"

namespace Zal {

namespace {

constexpr Engine::Colour NIGHT = Engine::Hex(0x0B182B, 0.75f), PRIZE = Engine::Hex(0x3FA535);

Engine::Ptr<ITournamentEvent> FindMostImportant() {
  constexpr auto KIND = TournamentType::SpecialEvent;
  const PlayerSave& player = PlayerSave::Instance();
  if (!player.IsPvpUnlocked() || !player.HasEnoughCreaturesForTournament()) return nullptr;
  const TournamentEventManager& all = TournamentEventManager::Instance();
  if (const auto won = all.GetEarliestTournamentNotCollected(KIND)) return won;
  const auto entered = all.GetEarliestTournamentSubscribed(KIND);
  return entered ? entered : all.GetEarliestTournamentNotSubscribed(KIND);
}

}  // namespace

void OpenTournamentButton::Describe(Engine::Fields& fields) {
  fields("_featuredButton", _featuredButton);
  fields("_picture", _picture);
  fields("_name", _name);
  fields("_timer", _timer);
}

void OpenTournamentButton::ArrangeTemplate() {
  constexpr float MARGIN = 12, PICTURE = HEIGHT - 2 * MARGIN, LEFT = PICTURE + 2 * MARGIN;
  auto& ground = Owner().Add<Engine::Image>();  // the button is its plate
  ground.SetAlpha(0);
  ground.IsRaycastTarget = false;
  PlacePart(*_featuredButton, {0, 0, WIDTH, HEIGHT});
  PlacePart(*_picture, {MARGIN, MARGIN, PICTURE, PICTURE});
  _picture->Owner().Get<Engine::Image>()->IsRaycastTarget = false;
  PlacePart(*_name, {LEFT, 46, WIDTH - LEFT - MARGIN, 46});
  PlacePart(*_timer, {LEFT, 8, WIDTH - LEFT - MARGIN, 38});
  StyleLabel(*_name, 36, Engine::TextAlignment::Left);
  StyleLabel(*_timer->Text, 30, Engine::TextAlignment::Left);
}

void OpenTournamentButton::OnEnabled() {
  SetLabel(*_featuredButton, "");
  _listeners.Add(_featuredButton->Clicked, [this] {
    if (_tournament) PopupTournamentDetail::OpenFor(_tournament);
  });
  const auto refresh = [this](const auto&...) { Refresh(); };
  _listeners.Add(_timer->Callback, refresh);
  _listeners.Add(EventDelegate::TournamentsChanged, refresh);
  _listeners.Add(EventDelegate::TournamentLoaded, refresh);
  _listeners.Add(EventDelegate::TournamentSubscribed, refresh);
  _listeners.Add(EventDelegate::TournamentRewardRedeemed, refresh);
  Refresh();
}

void OpenTournamentButton::Refresh() {
  const auto former = std::exchange(_tournament, FindMostImportant());
  for (Engine::SceneObject* const part : Owner().Children()) part->SetActive(bool(_tournament));
  if (!_tournament) return _timer->StopTimer();
  const TournamentSettings& settings = _tournament->GetSettings();
  _name->SetText(Localize(settings.TournamentTitle));
  _picture->Owner().SetActive(!settings.TournamentImage.empty());
  if (former != _tournament && !settings.TournamentImage.empty())
    _picture->LoadFromCdn(settings.TournamentImage);
  ShowTime();
}

void OpenTournamentButton::ShowTime() {
  const int64_t now = NetworkTimer::GetServerTime();
  const int64_t close = _tournament->GetTournamentCloseTimeInMillisec();
  const bool isOver = _tournament->IsOver(), isRanked = isOver && _tournament->IsRankCalculationDone(now);
  _featuredButton->Owner().Get<Engine::Image>()->Colour = isRanked ? PRIZE : NIGHT;
  const int64_t next = isRanked                   ? _tournament->Actual.UtcEndAt.ToUnixMilliseconds()
                       : isOver                   ? close + ITournamentEvent::COMPUTING_DELTA_TIME
                       : _tournament->IsRunning() ? close
                                                  : _tournament->GetTournamentOpenTimeInMillisec();
  _timer->SetPreTextLocId(isRanked                   ? "IDS_COLLECT_WITHIN"
                          : isOver                   ? "IDS_COMPUT_RESULT"
                          : _tournament->IsRunning() ? "IDS_EXPIRES_IN"
                                                     : "IDS_STARTS_IN");
  _timer->NetTimer.SetEndIn(next - now, TimeUnit::Millisecond);
  _timer->StartTimer();
}

}  // namespace Zal
