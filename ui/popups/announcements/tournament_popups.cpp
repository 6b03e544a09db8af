/*
 * Fills two popups from the parameters they are shown with: one tells the player in which arena
 * and with what score and points he starts a tournament, the other announces a season and his
 * trophies. In both, Describe binds the fields by name, OnCreated sets what needs no parameters,
 * and SetPopupParameters does the rest.
 */
#include "ui/popups/announcements/tournament_popups.h"

#include "core/util/localize.h"
#include "data/manager/data_manager.h"
#include "data/records/battles/arena_static_data.h"
#include "session/player/player_save.h"
#include "ui/popups/popup_manager.h"
#include "ui/shell/ui_manager.h"

namespace Zal {

namespace {

// Nothing is shown for 0, and nothing without a picture.
void ShowGain(const Ref<Text>& text, std::string_view nameKey, int64_t gain) {
  // A gain of 0 or less hides the whole object; 25 reads as the localized name followed by "+25".
  text->Owner().SetActive(gain > 0);
  text->SetText(Localize(nameKey) + "  +" + std::to_string(gain));
}

void ShowPicture(const Ref<PreviewImageLoader>& picture, const std::string& path) {
  // The object is switched on or off each time, so its earlier state doesn't matter. An empty path
  // is never requested.
  picture->Owner().SetActive(!path.empty());
  if (!path.empty()) picture->LoadFromCdn(path);
}

}  // namespace

// --- The starting score

void PopupTournamentStartingScore::OpenPopup(const Engine::Ptr<Parameters>& parameters) {
  PopupManager::Instance().Show(POPUP_ID, parameters);
}

void PopupTournamentStartingScore::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_tournamentBackground", _tournamentBackground);
  fields("_arenaIcon", _arenaIcon);
  fields("_arenaName", _arenaName);
  fields("_scoreAmount", _scoreAmount);
  fields("_pointsAmount", _pointsAmount);
  fields("_continueButton", _continueButton);
}

void PopupTournamentStartingScore::OnCreated() {
  _title->SetText(Localize("IDS_TOURNAMENT_JOINED"));
  SetLabel(*_continueButton, Localize("IDS_CONTINUE"));
  CloseOnClick(_continueButton);
}

void PopupTournamentStartingScore::SetPopupParameters(const Parameters& parameters) {
  _arenaName->SetText(Localize(parameters.getParam(CURRENT_ARENA)));
  const int32_t trophies = parameters.getParam(CURRENT_TROPHY);
  // The icon is found by the trophies while the name arrives as a key of its own, so the caller
  // must pass two that match. Without an arena the icon is left as it was.
  const auto arena = DataManager::Instance().GetArenaDataByTrophies(trophies);
  if (arena) _arenaIcon->LoadImageFromBundle(arena->GetArenaIcon());
  ShowGain(_scoreAmount, "IDS_STARTING_SCORE", parameters.getParam(STARTING_SCORE));
  ShowGain(_pointsAmount, "IDS_STARTING_POINTS", parameters.getParam(STARTING_AP));
  ShowPicture(_tournamentBackground, parameters.getParam(BACKGROUND_IMAGE));
}

// --- The new season

void PopupTrophyReset::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_seasonImage", _seasonImage);
  fields("_trophiesText", _trophiesText);
  fields("_description", _description);
  fields("_continueButton", _continueButton);
}

void PopupTrophyReset::OnCreated() {
  SetLabel(*_continueButton, Localize("IDS_CONTINUE"));
  CloseOnClick(_continueButton);
}

void PopupTrophyReset::SetPopupParameters(const Parameters& parameters) {
  // Whoever blocked them waits for the player.
  UIManager::Instance().FreeAllInputs();
  const auto title = parameters.getParam(TOURNAMENT_TITLE);
  const std::string begun = Localize("IDS_SEASON_HAS_STARTED");
  // With a title, the season's text becomes an argument of the title's translation; without one it
  // stands alone.
  _title->SetText(title.empty() ? begun : Localize(title, {begun}));
  ShowPicture(_seasonImage, parameters.getParam(TOURNAMENT_IMAGE));
  // Taken from the save, not from the parameters, so the save must be up to date before this is
  // shown.
  _trophiesText->SetText(std::to_string(PlayerSave::Instance().PlayerStatus->Trophies));
  const bool isReset = parameters.getParam(SEASON_HIGH_SCORE_IS_RESETED);
  _description->SetText(Localize(isReset ? "IDS_RESET_TROPHY" : "IDS_NOT_RESET_TROPHY"));
}

}  // namespace Zal
