// The screen after a battle: who won, the points of both sides, what the player got for it, and the way back to where
// he had come from. EventDelegate::InitializeVictoryScreen fills it in.
#pragma once
#include "engine/interface/button.h"
#include "engine/interface/image.h"
#include "engine/interface/text.h"
#include "fx/interface/confetti.h"
#include "map/challenge_progress/battle_progress_panel.h"
#include "ui/results/battle_result.h"
#include "ui/results/result_alliance.h"
#include "ui/results/result_mission.h"
#include "ui/results/result_opponents.h"
#include "ui/results/result_rank.h"
#include "ui/results/result_score.h"
#include "ui/results/result_team_info.h"
#include "ui/results/result_top_rank.h"
#include "ui/results/result_trophies.h"
#include "ui/shell/open_panel.h"
#include "ui/shell/ui_canvas.h"

namespace Zal {

class ResultLayoutController : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

 private:
  void OnEnabled() override;
  void OnDisabled() override;

  void Initialize(const Ptr<Parameters>& result, int32_t playerPoints, int32_t opponentPoints);
  void PlayMusic(const char* jingle);
  // The winners still stand in the arena. A missed result has nothing to show behind it.
  void ShowArena(const Engine::Colour& background);
  void ShowTitle(const std::string& text, const Engine::Colour& colour);
  Engine::Routine TellWhenMissionIsShown();
  void ShowScore(int32_t playerPoints, int32_t opponentPoints);
  // One after the other, the player's first.
  Engine::Routine CountPoints();
  // Of brawls: up from those that the day had brought before.
  Engine::Routine CountCrests();
  void ShowChallenge();
  // With his companions; after a defeat, they have cards of their own.
  void ShowBoss();
  void TellRewardsOfPlace() const;
  void ShowRewards();
  // What the battle has paid when it was won for the first time, if that was before this one.
  std::vector<Ptr<IRewardItem>> FormerRewards() const;
  // After a lost battle of a tour, or of an isle for which there are tickets left.
  bool CanRetryTour() const;
  bool CanRetryIsle() const;
  void ShowRetry();
  void Retry();
  // From the main menu, over which a missed result is shown.
  void RetryMissed() const;
  // Makes room for so many cells in a row or two, under a title.
  void PrepareRewards(const char* title, size_t count);
  void ShowDescription();
  void PlaceDescription();
  void KeepProgress() const;
  // Once, however often the player taps.
  void Leave() { LeaveTo(false); }
  // Whoever has come among the best is celebrated before.
  void Continue();
  void LeaveTo(bool isRetrying);
  // What the player would tap.
  void GoBack() { _team->IsVoting() ? _team->Decline() : Continue(); }

  Engine::Ref<UiCanvas> _canvas;
  Engine::Ref<Engine::GradientImage> _background, _sheet;
  Engine::Ref<Confetti> _confetti;
  Engine::Ref<Engine::Text> _title;
  Engine::Ref<ResultScore> _playerScore, _opponentScore;
  Engine::Ref<ResultTeamInfo> _team;
  Engine::Ref<ResultOpponents> _opponents;
  Engine::Ref<ResultTrophies> _trophies;
  Engine::Ref<ResultRank> _rank, _opponentRank;
  Engine::Ref<ResultAlliance> _alliance;
  Engine::Ref<ResultMission> _mission;
  Engine::Ref<Engine::Text> _description;
  Engine::Ref<PreviewImageLoader> _boss;  // of the raid, beside its name
  std::vector<Engine::Ref<PreviewImageLoader>> _companions;
  Engine::Ref<BattleProgressPanel> _progress;  // of the challenge on the map
  Engine::Ref<Engine::Text> _rewardsTitle;
  Engine::Ref<Engine::SceneObject> _rewards;
  Engine::Ref<Engine::Button> _continueButton, _retryButton;
  Engine::Template<ResultTopRank> _topRankTemplate;
  BattleResult _result;
  int64_t _shownCrests = 0;
  Engine::Ptr<SimpleAudioEvent> _music;
  bool _isLeaving = false;
  OpenPanel _open;
};

}  // namespace Zal
