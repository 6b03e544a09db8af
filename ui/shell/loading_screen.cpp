#include "ui/shell/loading_screen.h"

#include <algorithm>

#include "core/ui/loading_circle_spin.h"
#include "core/util/localize.h"
#include "engine/interface/layout_element.h"
#include "engine/rendering/sprite.h"
#include "engine/scene/world.h"
#include "ui/shell/loading_picture.h"

namespace Zal {

namespace {

struct Destination {
  GameState State;
  const char* Title;
  const char* Symbol;
  Engine::Colour Colour;
};
constexpr Destination DESTINATIONS[] = {
    {GameState::None, "IDS_LOADING_PARK", "map", Engine::Hex(0x2F7D5B)},
    {GameState::CharacterSheet, "IDS_LOADING_LABORATORY", "dna", Engine::Hex(0x2B6C9C)},
    {GameState::Drone, "IDS_LOADING_DRONE", "drone", Engine::Hex(0x4A5AA8)},
    {GameState::Battle, "IDS_LOADING_BATTLE", "battle", Engine::Hex(0x9C3B3B)},
    {GameState::Sanctuary, "IDS_LOADING_SANCTUARY", "sanctuary", Engine::Hex(0x4C8A35)},
    {GameState::CampaignMap, "IDS_LOADING_CAMPAIGN", "campaign", Engine::Hex(0x98692E)},
    {GameState::IsleOfTrial, "IDS_LOADING_ISLE", "arena", Engine::Hex(0x2E7F90)},
    {GameState::IsleOfTrialHard, "IDS_LOADING_HARD_ISLE", "arena", Engine::Hex(0x7D3180)},
    {GameState::VaVezerode, "IDS_LOADING_CAMERA", "camera", Engine::Hex(0x3E7C8C)},
    {GameState::IotDrone, "IDS_LOADING_ISLE_DRONE", "drone", Engine::Hex(0x5C4A98)},
};

constexpr int32_t ABOVE_ALL_SCREENS =
    10'000;  // but below popups, which may have to tell of a lost connection

// Beside the middle of the screen.
void Place(const Engine::Component& part, Engine::Vector2 place, Engine::Vector2 size) {
  part.Owner().Add<Engine::LayoutElement>().IgnoresLayout = true;
  Engine::RectOf(part).SetSize(size);
  Engine::RectOf(part).SetAnchoredPosition(place);
}

}  // namespace

void LoadingScreen::Describe(Engine::Fields& fields) {
  fields("_canvas", _canvas, Engine::OnSameObject{});
  fields("_background", _background);
  fields("_picture", _picture);
  fields("_title", _title);
  fields("_placeSymbol", _placeSymbol);
  fields("_mascot", _mascot);
  fields("_droneTip", _droneTip);
  fields("_loadingIcon", _loadingIcon);
  fields("_progressBar", _progressBar);
}

void LoadingScreen::ArrangeTemplate() {
  _canvas->SetSortingLayer("MenuOverlay");
  _canvas->SortingOrder = ABOVE_ALL_SCREENS;
  Place(*_picture, {0, 160}, {1000, 1000});
  Place(*_placeSymbol, {0, 160}, {1000, 1000});
  _placeSymbol->Colour.A = 0.12f;
  Place(*_mascot, {0, 60}, {700, 620});
  Place(*_title, {0, -340}, {980, 110});
  Place(*_droneTip, {0, -500}, {940, 180});
  _title->FontSize = 76;
  _progressBar->SetActive(false);
  _droneTip->Owner().SetActive(false);
  _loadingIcon->Owner().Add<Loading_Circle_Spin>();
}

void LoadingScreen::ShowWayTo(GameState state) {
  const auto destination = std::ranges::find(DESTINATIONS, state, &Destination::State);
  const bool isKnown = destination != std::end(DESTINATIONS);
  _droneTip->Owner().SetActive(state == GameState::Drone || state == GameState::IotDrone);
  if (state == GameState::Drone) _droneTip->ShowTip();
  if (state == GameState::IotDrone) _droneTip->ShowGoals();
  const auto& pictures = GetWorld().Get<LoadingPictures>().ByState;
  const auto picture = pictures.find(state);
  const bool hasPicture = picture != pictures.end() && picture->second(_picture->Owner());
  _picture->Owner().SetActive(hasPicture);
  _title->Owner().SetActive(isKnown);
  _placeSymbol->Owner().SetActive(isKnown && !hasPicture);
  _background->Colour = isKnown ? destination->Colour : Engine::Colour();
  _mascot->Do("Run");
  if (!isKnown) return;
  _title->SetText(Localize(destination->Title));
  _placeSymbol->Sprite = Engine::New<Engine::Sprite>(std::string(destination->Symbol) + "_emblem");
}

}  // namespace Zal
