// The ranking of a season, of a tournament, or of the alliances in a championship, over the whole screen. Players compare
// themselves in a season with their friends and their alliance, too, and see how the last one ended. OpenLeaderboard opens it.
#pragma once
#include "commands/tournaments/tournament_event.h"
#include "social/leaderboards/open_leaderboard.h"
#include "social/leaderboards/screens/leaderboard_list.h"
#include "ui/popups/popup.h"
#include "ui/tournaments/reward_preview_carousel.h"
#include "ui/widgets/tab_group.h"

namespace Zal {

class PopupLeaderboard : public Popup {
 public:
  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

 protected:
  void OnEnabled() override;
  void OnDisabled() override;
  void SetPopupParameters(const Parameters& parameters) override;

 private:
  enum class Tab : int32_t { All, Friends, Alliance, LastSeason };
  static constexpr size_t TABS = 4;

  void ShowTab(Tab tab);
  void ShowTime();
  LeaderboardContent MakeContent(int64_t leaderboard) const;
  void ShowReward();
  void ReportOpened();

  Ref<Engine::Image> _background;
  Ref<PreviewImageLoader> _picture;  // the tournament's own
  Ref<Text> _title;
  Ref<Timer> _timerText;
  Ref<RewardPreviewCarousel> _carousel;
  Ref<Button> _rewardListButton, _closeButton;
  std::array<Ref<Engine::Toggle>, TABS> _toggles;
  Ref<TabGroup<Tab>> _tabs;
  Ref<LeaderboardList> _list;

  Ptr<ITournamentEvent> _tournament;  // none for a championship
  int64_t _championship = 0;
  ChampionshipTime _championshipTime{};
  bool _isLastSeason = false;
  Engine::Listeners _following;
};

}  // namespace Zal
