// All tournaments that players know of: those with rewards to collect first, then the running ones, the coming ones, and
// those that are over. EventDelegate::OpenTournamentMenu opens it, too.
#pragma once
#include "commands/tournaments/tournament_event.h"
#include "engine/scene/template.h"
#include "social/championship/championship_widget.h"
#include "ui/popups/popup.h"
#include "ui/tournaments/reward_preview_carousel.h"
#include "ui/widgets/previews/preview_image_loader.h"
#include "ui/widgets/rows.h"
#include "ui/widgets/timer.h"

namespace Zal {

class TournamentListItemController : public Engine::Component {
 public:
  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

  void Initialize(const Engine::Ptr<ITournamentEvent>& tournament);
  // The player wants to see it; the tournament opens or closes, or its ranks are known.
  std::function<void()> OnOpened, OnTimeOver;

 private:
  void OnEnabled() override;
  // Closed as long as the player's level doesn't allow tournaments.
  void ShowButton();
  void ShowTime();
  bool WaitsForRanks() const;
  // How often the championship's points count here.
  void ShowMultiplier();

  Ref<PreviewImageLoader> _picture, _medal;  // the tournament's own, before his score
  Ref<Text> _name, _score;
  Ref<Timer> _timer;
  Ref<RewardPreviewCarousel> _prize;  // while he can enter
  Ref<Button> _openButton, _leaderboardButton, _rewardsButton, _alliancePoints;
  Engine::Ptr<ITournamentEvent> _event;
};

class PopupTournamentListController : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupTournamentList";

  static void Open();

  void Describe(Fields& fields) override;

 protected:
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  void Refresh();

  Ref<Text> _title, _message;
  Ref<ChampionshipWidget> _championship;
  Ref<Engine::SceneObject> _tournaments;
  Rows<TournamentListItemController> _rows{_tournaments};
  Ref<Button> _closeButton;
};

}  // namespace Zal
