// How the player's alliance does in the championship: its points, the tiers that they reach, who has brought them, and
// the reward once it is over. Its ranking, the championship before, and the tournaments that bring points are a tap away.
#pragma once
#include "engine/interface/scroll_view.h"
#include "engine/interface/slider.h"
#include "social/championship/alliance_championship_manager.h"
#include "social/championship/championship_rows.h"
#include "ui/popups/popup.h"
#include "ui/widgets/movements.h"
#include "ui/widgets/rows.h"
#include "ui/widgets/timer.h"

namespace Zal {

class PopupAllianceChampionship : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupAllianceChampionship";
  // Nothing for who is in no alliance; when there is no championship, a message says so.
  static void Open();

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

 protected:
  void OnEnabled() override;

 private:
  using Standing = AllianceChampionshipManager::Standing;

  void OnCreated() override;
  int64_t ScoreId() const;
  void Refresh();
  void ShowTime();
  void ShowPoints(int64_t points);
  void ShowTiers(int64_t points);
  void ShowFormer(const Standing* standing);
  void ShowContributors(const Standing* standing);
  Engine::Routine Collect();

  Ref<Engine::Image> _background;
  Ref<Text> _title, _hint;
  Ref<Timer> _timerText;
  Ref<Text> _scoreText;
  Ref<Engine::Slider> _scoreBar;
  Ref<Engine::SceneObject> _tiers;
  Ref<Button> _collectButton, _rankingButton, _formerButton, _tournamentsButton;
  Ref<Engine::ScrollView> _scrollRect;
  Ref<Button> _closeButton;

  Ref<Engine::SceneObject> _container;
  Rows<ChampionshipTierTile> _tiles{_tiers};
  Rows<ContributorRow> _rows{_container};
  AllianceChampionshipManager::Championship _championship;
  bool _isFormer = false;  // the one before is shown
  RunningNumber _points;
};

}  // namespace Zal
