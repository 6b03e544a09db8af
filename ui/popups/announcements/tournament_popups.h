// What players are told when they enter a tournament, and when a season begins anew.
#pragma once
#include "ui/popups/popup.h"
#include "ui/widgets/previews/preview_image_loader.h"

namespace Zal {

// The arena in which the player begins, and what he is given to begin with.
class PopupTournamentStartingScore : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupTournamentStartingScore";
  static constexpr Key<int32_t> CURRENT_TROPHY = "CurrnetTrophy";
  static constexpr Key<std::string> CURRENT_ARENA = "CurrnetArena";  // a localisation key
  static constexpr Key<int64_t> STARTING_SCORE = "StartingScore", STARTING_AP = "StartingAP";
  static constexpr Key<std::string> BACKGROUND_IMAGE = "BackgroundImage";  // a path of the content network

  static void OpenPopup(const Engine::Ptr<Parameters>& parameters);

  void Describe(Fields& fields) override;

 protected:
  void SetPopupParameters(const Parameters& parameters) override;
  void OnCreated() override;

 private:
  Ref<Text> _title;
  Ref<PreviewImageLoader> _tournamentBackground;
  Ref<PreviewImageLoader> _arenaIcon;
  Ref<Text> _arenaName;
  Ref<Text> _scoreAmount;
  Ref<Text> _pointsAmount;
  Ref<Button> _continueButton;
};

// The trophies with which the player begins the new season.
class PopupTrophyReset : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupTrophyReset";
  static constexpr Key<std::string> TOURNAMENT_TITLE = "TournamentTitle";  // a localisation key, may be empty
  static constexpr Key<std::string> TOURNAMENT_IMAGE = "TournamentImage";  // a path of the content network
  static constexpr Key<bool> SEASON_HIGH_SCORE_IS_RESETED = "SeasonHighScoreIsReseted";

  void Describe(Fields& fields) override;

 protected:
  void SetPopupParameters(const Parameters& parameters) override;
  void OnCreated() override;

 private:
  Ref<Text> _title;
  Ref<PreviewImageLoader> _seasonImage;
  Ref<Text> _trophiesText;
  Ref<Text> _description;
  Ref<Button> _continueButton;
};

}  // namespace Zal
