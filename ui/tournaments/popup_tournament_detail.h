// One tournament: how long it runs, where the player stands, what that brings, its rules, his team, and what he can do
// next: enter, fight, or collect.
#pragma once
#include "commands/tournaments/tournament_event.h"
#include "ui/popups/popup.h"
#include "ui/tournaments/battle_restriction_view.h"
#include "ui/tournaments/participation_bonus.h"
#include "ui/tournaments/reward_preview_carousel.h"
#include "ui/widgets/previews/preview_image_loader.h"
#include "ui/widgets/timer.h"

namespace Zal {

class TournamentTeam;

class PopupTournamentDetail : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupTournamentDetail";
  static constexpr Key<Ptr<ITournamentEvent>> TOURNAMENT_EVENT = "TournamentEvent";

  // Nothing opens, and the log tells why, without the tournament.
  static void OpenPopup(const Engine::Ptr<Parameters>& parameters);
  static void OpenFor(const Engine::Ptr<ITournamentEvent>& tournament);
  // For links: over the page of battles, the one that runs, or without one the list of all; nothing more than the page for
  // players who can't enter any yet. A link can name the one that it means by its record.
  static void GoToRunning(const DataLink<TournamentData>& meant = {});

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

 protected:
  void OnEnabled() override;
  void SetPopupParameters(const Parameters& parameters) override;

 private:
  // His rank may have changed since somebody asked for it.
  void AskForRank();
  void RefreshRanking();
  void Refresh();
  void ShowStanding();
  void ShowTime();
  void ShowTeam(const TournamentTeam& team);
  // What the button does now; greyed when there is nothing to do.
  void ShowAction(const TournamentTeam& team);
  void SetAction(const std::string& label, Action action);
  std::vector<BattleRestrictionView::Rule> GetAdjustments() const;
  void OpenRules() const;
  void StartBattle();

  Ref<PreviewImageLoader> _picture;
  Ref<Text> _title, _description;
  Ref<Timer> _timerText;
  Ref<Text> _standing;
  Ref<ParticipationBonus> _allianceBonus;
  Ref<RewardPreviewCarousel> _carousel;
  Ref<BattleRestrictionView> _rules;
  std::vector<Ref<PreviewImageLoader>> _team;  // each with the level at which it fights
  Engine::Listeners _teamListeners;
  Ref<Text> _errorMessage;
  Ref<Button> _startButton, _editButton, _rulesDescriptionButton, _rewardListButton, _leaderboardButton,
      _closeButton;

  Engine::Ptr<ITournamentEvent> _tournamentEvent;
  Action _action;
};

}  // namespace Zal
