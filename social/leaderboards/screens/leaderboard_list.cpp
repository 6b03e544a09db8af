#include "social/leaderboards/screens/leaderboard_list.h"

#include <algorithm>

#include "core/util/localize.h"
#include "core/util/number_text.h"
#include "data/framework/running_game.h"
#include "engine/core/contains.h"
#include "engine/interface/label.h"
#include "engine/rendering/sprite.h"
#include "events/leaderboard_events.h"
#include "session/player/player_save.h"
#include "social/alliance/guild_name.h"
#include "social/alliance/guild_provider.h"
#include "social/alliance/screens/popup_guild_profile.h"
#include "social/gamer_id_provider.h"
#include "social/leaderboards/leaderboard_provider.h"
#include "social/profiles/open_profile.h"
#include "ui/widgets/card_parts.h"

namespace Zal {

namespace {

constexpr float EDGE = 12, GAP = 12, BUTTON_HEIGHT = 96, REFRESH_HEIGHT = 44;
constexpr float FOOT = LeaderboardRow::HEIGHT + BUTTON_HEIGHT + 3 * GAP;

void PutFromBottom(const Engine::Component& part, float left, float right, float bottom, float height) {
  Engine::RectTransform& rect = Engine::RectOf(part);
  rect.SetAnchors({left, 0}, {right, 0});
  rect.SetOffsetMin({left > 0 ? GAP / 2 : EDGE, bottom});
  rect.SetOffsetMax({right < 1 ? -GAP / 2 : -EDGE, bottom + height});
}

// A small round one over the rows, at the upper or the lower end of the list.
void PutArrow(Engine::Button& button, float edge, const char* symbol) {
  constexpr float SIDE = 84;
  Engine::RectTransform& rect = Engine::RectOf(button);
  rect.SetAnchors({0.5f, edge}, {0.5f, edge});
  rect.SetPivot({0.5f, edge});
  rect.SetAnchoredPosition({0, edge > 0 ? -REFRESH_HEIGHT - 2 * GAP : FOOT + GAP});
  rect.SetSize({SIDE, SIDE});
  const auto add = [&button](const char* name, const char* sprite, float side) -> Engine::Image& {
    auto& mark = button.Owner().AddChild(name).Add<Engine::Image>();
    mark.Sprite = Engine::New<Engine::Sprite>(sprite);
    mark.IsRaycastTarget = false;
    PlacePart(mark, {(SIDE - side) / 2, (SIDE - side) / 2, side, side});
    return mark;
  };
  button.Owner().Add<Engine::Image>().SetAlpha(0);
  add("Ground", "emblem_dot", SIDE).Colour = Engine::Hex(0x2F7FE0);
  add("Symbol", symbol, SIDE * 0.6f);
}

}  // namespace

void LeaderboardList::Describe(Engine::Fields& fields) {
  fields("_list", _list);
  fields("_message", _message);
  fields("_firstButton", _firstButton);
  fields("_lastButton", _lastButton);
  fields("_refreshText", _refreshText);
  fields("_ownRow", _ownRow);
  fields("_topButton", _topButton);
  fields("_previousButton", _previousButton);
  fields("_nextButton", _nextButton);
  fields("_ownButton", _ownButton);
}

void LeaderboardList::ArrangeTemplate() {
  _list->UseCells<LeaderboardRow>();
  Engine::RectTransform& list = Engine::RectOf(*_list);
  list.Stretch();
  list.SetOffsetMin({EDGE, FOOT});
  list.SetOffsetMax({-EDGE, -REFRESH_HEIGHT - GAP});
  PlaceFromTop(*_refreshText, 0, 6, {972, REFRESH_HEIGHT});
  StyleLabel(*_refreshText->Text, 28, Engine::TextAlignment::Right);
  Engine::RectOf(*_message).SetAnchors({0, 0.6f}, {1, 0.6f});
  Engine::RectOf(*_message).SetOffsetMin({40, -80});
  Engine::RectOf(*_message).SetOffsetMax({-40, 80});
  _message->Wraps = true;
  PutFromBottom(*_ownRow, 0, 1, BUTTON_HEIGHT + 2 * GAP, LeaderboardRow::HEIGHT);
  PutArrow(*_firstButton, 1, "fold");
  PutArrow(*_lastButton, 0, "unfold");
  float left = 0;
  for (const auto& button : {_topButton, _previousButton, _nextButton, _ownButton}) {
    PutFromBottom(*button, left, left + 0.25f, GAP, BUTTON_HEIGHT);
    left += 0.25f;
  }
}

void LeaderboardList::OnEnabled() {
  SetLabel(*_ownButton, Localize("IDS_LEADERBOARD_OWN_PLACE"));
  _listeners.Add(_topButton->Clicked, [this] { Turn(1); });
  _listeners.Add(_previousButton->Clicked, [this] {
    Turn(_page - 1);
    _list->SetVerticalPosition(0);  // he reads on upwards
  });
  _listeners.Add(_nextButton->Clicked, [this] { Turn(_page + 1); });
  _listeners.Add(_ownButton->Clicked, this, &LeaderboardList::GoToOwnPlace);
  const auto scrollTo = [this](float position) {
    _list->StopMovement();
    _list->SetVerticalPosition(position);
  };
  _listeners.Add(_firstButton->Clicked, [scrollTo] { scrollTo(1); });
  _listeners.Add(_lastButton->Clicked, [scrollTo] { scrollTo(0); });
  _listeners.Add(_refreshText->Callback, [this] {
    if (_content.Leaderboard) _content.Leaderboard->Refresh();
  });
  _refreshText->SetPreTextLocId("IDS_LEADERBOARD_REFRESHED_IN");
}

// --- What is shown

void LeaderboardList::Begin(const LeaderboardContent& content) {
  _content = content;
  _content.FirstPageSize = std::clamp(content.FirstPageSize, 1, Leaderboard::TOP_SIZE);
  _page = 1;
  _shownPage = 0;
  _facts.clear();
  _among.reset();
  _following.Clear();
  _fetchingAmong.Stop();
}

void LeaderboardList::Show(const LeaderboardContent& content) {
  Begin(content);
  _following.Add(content.Leaderboard->Refreshed, [this] { Refresh(); });
  if (content.EliteBattles) {
    _following.Add(content.EliteBattles->Refreshed, [this] { Refresh(); });
    content.EliteBattles->Refresh();
  }
  Refresh();
  content.Leaderboard->Refresh();
}

void LeaderboardList::ShowAmong(std::vector<int64_t> accounts, const LeaderboardContent& content) {
  Begin(content);
  _among.emplace();
  Refresh();
  if (!Engine::Contains(accounts, RunningGame::Current().AccountId()))
    accounts.push_back(RunningGame::Current().AccountId());
  _fetchingAmong = Start(FetchAmong(std::move(accounts)));
}

Engine::Routine LeaderboardList::FetchAmong(std::vector<int64_t> accounts) {
  const std::map<int64_t, int64_t> scores =
      co_await LeaderboardProvider::GetScores(std::move(accounts), _content.Leaderboard->Id);
  _among.emplace();
  for (const auto& [account, score] : scores) {
    const auto better =
        std::ranges::count_if(scores, [score](const auto& other) { return other.second > score; });
    (*_among)[account] = {.Score = score, .Rank = static_cast<int32_t>(better) + 1};
  }
  Refresh();
}

void LeaderboardList::Refresh() {
  std::vector<int64_t> ids;
  const LeaderboardScores& scores = _content.Leaderboard->Scores();
  if (_among) {
    for (const auto& [account, _] : *_among) ids.push_back(account);
    std::ranges::stable_sort(ids, {}, [this](int64_t id) { return _among->at(id).Rank; });
  } else if (_page == AROUND_ONESELF) {
    for (const auto& [entity, _] : scores.FocusScores) ids.push_back(entity);
  } else {
    _page = std::clamp(_page, 1, std::max(PageCount(), 1));
    int32_t place = 0;
    for (const auto& [entity, _] : scores.TopScores) {
      const int32_t inPage = place++ - FirstOf(_page);
      if (inPage >= 0 && inPage < SizeOf(_page)) ids.push_back(entity);
    }
  }
  ShowPlaces(ids);
  ShowOwnPlace();
  ShowButtons();
  ShowMessage();
  const bool isFollowed = !_among && !_content.IsFinal;
  _refreshText->Owner().SetActive(isFollowed);
  if (!isFollowed) return;
  _refreshText->NetTimer.EndTimeStamp = _content.Leaderboard->GetNextRefreshTime();
  _refreshText->StartTimer();
}

// What the player reads isn't moved away below his finger.
void LeaderboardList::ShowPlaces(const std::vector<int64_t>& ids) {
  const bool isSame = std::exchange(_shown, ids) == ids && _isReady;
  const bool isSamePage = std::exchange(_shownPage, _page) == _page;
  if (!std::exchange(_isReady, true)) {
    _list->Initialise(*this);
  } else if (!isSame) {
    isSamePage ? _list->ReloadInPlace() : _list->ReloadData();
  } else {
    for (Engine::SceneObject* const cell : _list->Cells()) cell->Get<LeaderboardRow>()->Fill();
  }
  std::vector<int64_t> unknown;
  std::ranges::copy_if(ids, std::back_inserter(unknown), [this](int64_t id) { return !_facts.contains(id); });
  const int64_t own = _content.Leaderboard->GetFocusEntity();
  if (own > 0 && !_facts.contains(own) && !Engine::Contains(unknown, own)) unknown.push_back(own);
  if (unknown.empty()) return;
  _fetchingFacts.Stop();
  _fetchingFacts = Start(FetchFacts(std::move(unknown)));
}

void LeaderboardList::ShowMessage() {
  const bool isLoading = _among ? _among->empty() : _content.Leaderboard->Scores().LastTopRefreshTime == 0;
  _message->SetText(!_shown.empty()    ? ""
                    : isLoading        ? Localize("IDS_LEADERBOARD_LOADING")
                    : _content.IsFinal ? Localize("IDS_LEADERBOARD_NOBODY")
                                       : Localize("IDS_LEADERBOARD_EMPTY"));
}

void LeaderboardList::ShowOwnPlace() {
  const int64_t own = _content.Leaderboard->GetFocusEntity();
  _ownRow->Owner().SetActive(own > 0);
  if (own > 0) Fill(*_ownRow, own);
}

// --- The way through it

int32_t LeaderboardList::PageCount() const {
  const auto count = static_cast<int32_t>(_content.Leaderboard->Scores().TopScores.size());
  int32_t pages = 0;
  while (FirstOf(pages + 1) < count || (pages == 0 && count > 0)) pages++;
  return pages;
}

void LeaderboardList::ShowButtons() {
  const bool isWhole = !_among;
  const auto show = [this](Engine::Button& button, bool isShown, const char* key, int32_t page) {
    button.Owner().SetActive(isShown);
    SetLabel(button, Localize(key, {SizeOf(page)}));
  };
  show(*_topButton, isWhole && _page != 1, "IDS_TOP_DYNAMIC", 1);
  show(*_previousButton, isWhole && _page > 1, "IDS_SHOW_PREVIOUS", _page - 1);
  show(*_nextButton, isWhole && _page >= 1 && _page < PageCount(), "IDS_SHOW_NEXT", _page + 1);
  const bool isRanked = _content.Leaderboard->GetEntry(_content.Leaderboard->GetFocusEntity()).IsRanked();
  _ownButton->Owner().SetActive(isWhole && isRanked);
}

void LeaderboardList::Turn(int32_t page) {
  _page = page;
  Refresh();
}

void LeaderboardList::GoToOwnPlace() {
  const LeaderboardScores& scores = _content.Leaderboard->Scores();
  const int64_t own = _content.Leaderboard->GetFocusEntity();
  int32_t place = 0;
  for (const auto& [entity, _] : scores.TopScores) {
    if (entity == own) break;
    place++;
  }
  int32_t page = AROUND_ONESELF;
  if (scores.TopScores.Contains(own))
    for (page = 1; place >= FirstOf(page + 1);) page++;
  Turn(page);
  ScrollTo(own);
}

void LeaderboardList::ScrollTo(int64_t entity) {
  const auto found = std::ranges::find(_shown, entity);
  if (found == _shown.end() || _shown.size() < 2) return;
  _list->StopMovement();
  _list->SetVerticalPosition(1 - float(found - _shown.begin()) / float(_shown.size() - 1));
}

void LeaderboardList::OnFrame() {
  const float hidden = _list->Content->Height() - _list->Viewport().Height();
  const float above = _list->Content->AnchoredPosition().Y;
  _firstButton->Owner().SetActive(hidden > 0 && above > LeaderboardRow::HEIGHT / 2);
  _lastButton->Owner().SetActive(hidden - above > LeaderboardRow::HEIGHT / 2);
}

// --- Rows

void LeaderboardList::SetCell(Engine::SceneObject& cell, int32_t index) {
  const int64_t entity = _shown[size_t(index)];
  Engine::Ref<LeaderboardRow> row = cell.Get<LeaderboardRow>();
  row->Fill = [this, row, entity] { Fill(*row, entity); };
  row->Fill();
}

LeaderboardEntry LeaderboardList::StandingOf(int64_t entity) const {
  if (!_among) return _content.Leaderboard->GetEntry(entity);
  const auto found = _among->find(entity);
  return found == _among->end() ? LeaderboardEntry() : found->second;
}

std::string LeaderboardList::BattlesOf(int64_t entity, const LeaderboardEntry& standing) const {
  if (!_content.EliteBattles || !_content.IsElite || !_content.IsElite(standing)) return "";
  constexpr int64_t MOST_DEFEATS = 4095;
  // Of his own battles, the server tells him after each.
  const bool isPlayer = entity == RunningGame::Current().AccountId();
  const int64_t score = isPlayer ? PlayerSave::Instance().PlayerStatus->CurrentPvPSeasonalWinLossScore
                                 : _content.EliteBattles->GetEntry(entity).Score;
  const int64_t rest = score % (MOST_DEFEATS + 1);
  return Localize("IDS_LEADERBOARD_BATTLES",
                  {score / (MOST_DEFEATS + 1), rest == 0 ? int64_t(0) : MOST_DEFEATS - rest});
}

void LeaderboardList::Fill(LeaderboardRow& row, int64_t entity) {
  LeaderboardRow::Entry entry{.Id = entity,
                              .IsGuild = IsOfGuilds(),
                              .Standing = StandingOf(entity),
                              .ScoreSymbol = _content.ScoreSymbol,
                              .Medal = _content.Medal,
                              .IsOwn = entity == _content.Leaderboard->GetFocusEntity()};
  entry.Battles = BattlesOf(entity, entry.Standing);
  entry.IsElite = _content.IsElite && entry.Standing.IsRanked() && _content.IsElite(entry.Standing);
  if (const auto facts = _facts.find(entity); facts != _facts.end()) {
    const PublicProfile& profile = facts->second;
    entry.IconId = profile.IconId;
    entry.HasEnded = entry.IsGuild && profile.MemberCount == 0;
    entry.Name = !entry.IsGuild   ? GamerIdProvider::GetPseudoFromGamerId(profile.Name)
                 : entry.HasEnded ? profile.Name
                                  : GuildName(profile.Name);
    entry.Line = entry.IsGuild ? Localize("IDS_MEMBERS", {profile.MemberCount, GuildProvider::MAX_MEMBERS})
                 : profile.GuildId != 0 ? GuildName(profile.GuildAlias)
                                        : "";
  }
  if (entry.IsOwn && !entry.Standing.IsRanked() && !_content.IsFinal)
    entry.Line = Localize("IDS_LEADERBOARD_NOT_RANKED");
  row.Show(entry, entry.HasEnded ? std::function<void()>() : [this, entity] { Open(entity); });
}

void LeaderboardList::Open(int64_t entity) {
  if (IsOfGuilds()) return PopupGuildProfile::Open(entity);
  const LeaderboardEntry standing = StandingOf(entity);
  if (!Engine::Contains(_opened, entity, &std::pair<int64_t, int32_t>::first))
    _opened.emplace_back(entity, standing.Rank);
  EventDelegate::FireInspectEntity(entity, standing.Rank);
  OpenProfileInRanking(entity, _content.ScoreSymbol + TextOfNumber(standing.Score));
}

// --- Who they are

Engine::Routine LeaderboardList::FetchFacts(std::vector<int64_t> ids) {
  const auto asked = IsOfGuilds() ? PublicProfiles::GetGuilds(ids) : PublicProfiles::GetPlayers(ids);
  const PublicProfiles::ById told = co_await asked;
  for (const auto& [id, profile] : told) _facts[id] = profile;
  for (Engine::SceneObject* const cell : _list->Cells()) cell->Get<LeaderboardRow>()->Fill();
  ShowOwnPlace();
}

}  // namespace Zal
