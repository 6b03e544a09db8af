// A ranking as players see it: a hundred places at a time, or those around their own, with buttons for the way. It names
// whoever is in view, and keeps the whole ranking up to date while it is shown.
//
//   _list->Show({.Leaderboard = LeaderboardProvider::Instance().Get(id), .ScoreSymbol = "<sprite=7> "});
//   _list->ShowAmong(friends, content);          // only these of its players
#pragma once
#include <map>

#include "engine/interface/recycling_list.h"
#include "engine/scene/routine.h"
#include "social/leaderboards/screens/leaderboard_row.h"
#include "social/profiles/public_profiles.h"
#include "ui/widgets/timer.h"

namespace Zal {

struct LeaderboardContent {
  Ptr<Zal::Leaderboard> Leaderboard;
  std::string ScoreSymbol;
  std::optional<AssetIdentifier> Medal;  // in its place, where the ranking has one of its own
  // Who is good enough for the elite arena has a colour of his own; none when there isn't one.
  std::function<bool(const LeaderboardEntry&)> IsElite;
  // Their victories and defeats there; or none.
  Ptr<Zal::Leaderboard> EliteBattles;
  int32_t FirstPageSize = 100;
  bool IsFinal = false;  // nobody fights for it any more
};

class LeaderboardList : public Engine::Component, public Engine::RecyclingListSource {
 public:
  static constexpr int32_t PAGE_SIZE = 100;

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  void Show(const LeaderboardContent& content);
  void ShowAmong(std::vector<int64_t> accounts, const LeaderboardContent& content);
  // Which players' profiles were opened from here, with their ranks.
  std::vector<std::pair<int64_t, int32_t>> TakeOpened() { return std::exchange(_opened, {}); }

  int32_t GetItemCount() override { return static_cast<int32_t>(_shown.size()); }
  void SetCell(Engine::SceneObject& cell, int32_t index) override;

 private:
  static constexpr int32_t AROUND_ONESELF = -1;  // instead of a page

  void OnEnabled() override;
  void Begin(const LeaderboardContent& content);
  void Refresh();
  void ShowPlaces(const std::vector<int64_t>& ids);
  void ShowMessage();
  void ShowOwnPlace();
  void ShowButtons();
  void Turn(int32_t page);
  void GoToOwnPlace();
  void ScrollTo(int64_t entity);
  void OnFrame() override;

  bool IsOfGuilds() const { return _content.Leaderboard->Scores().Type == LeaderboardType::Guild; }
  int32_t SizeOf(int32_t page) const { return page == 1 ? _content.FirstPageSize : PAGE_SIZE; }
  int32_t FirstOf(int32_t page) const {
    return page <= 1 ? 0 : _content.FirstPageSize + (page - 2) * PAGE_SIZE;
  }
  int32_t PageCount() const;
  LeaderboardEntry StandingOf(int64_t entity) const;
  std::string BattlesOf(int64_t entity, const LeaderboardEntry& standing) const;
  void Fill(LeaderboardRow& row, int64_t entity);
  void Open(int64_t entity);

  Engine::Routine FetchFacts(std::vector<int64_t> ids);
  Engine::Routine FetchAmong(std::vector<int64_t> accounts);

  Engine::Ref<Engine::RecyclingList> _list;
  Engine::Ref<Engine::Text> _message;
  Engine::Ref<LeaderboardRow> _ownRow;
  Engine::Ref<Engine::Button> _firstButton,
      _lastButton;  // to the ends of the page, when they are out of view
  Engine::Ref<Engine::Button> _topButton, _previousButton, _nextButton, _ownButton;
  Engine::Ref<Timer> _refreshText;

  LeaderboardContent _content;
  int32_t _page = 1, _shownPage = 0;
  std::vector<int64_t> _shown;
  PublicProfiles::ById _facts;
  // Instead of the whole ranking.
  std::optional<std::map<int64_t, LeaderboardEntry>> _among;
  std::vector<std::pair<int64_t, int32_t>> _opened;
  bool _isReady = false;
  Engine::RoutineHandle _fetchingFacts, _fetchingAmong;
  Engine::Listeners _following;
};

}  // namespace Zal
