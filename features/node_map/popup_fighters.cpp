#include "features/node_map/popup_fighters.h"

#include "core/util/localize.h"
#include "creatures/cards/dino_card_health_state.h"
#include "data/framework/running_game.h"
#include "session/player/player_save.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/popup_head.h"

namespace Zal {

namespace {

constexpr float MARGIN = 44, GAP = 16, PICTURE = 190;
// Distances from the screen's upper edge.
constexpr float ABOUT = HEAD_BOTTOM + GAP, LIST = ABOUT + PICTURE + 2 * GAP;
// What stands beside the picture.
constexpr float LEFT = MARGIN + PICTURE + GAP, WIDTH = 1080 - MARGIN - LEFT, LINE = 52;

}  // namespace

bool PopupFighters::IsUnknown(const Creature& creature) {
  return !PlayerSave::Instance().IsCreatureDiscovered(creature.CreatureDataId);
}

bool PopupFighters::CanGrow(const Creature& creature) {
  if (creature.IsLockedAndUnlockReady()) return true;
  return creature.IsEvolveReady() && !RunningGame::Current().IsInSanctuary(creature.CreatureDataId);
}

void PopupFighters::Describe(Fields& fields) {
  fields("_background", _background);
  fields("_title", _title);
  fields("_banner", _banner);
  fields("_description", _description);
  fields("_timerText", _timerText);
  fields("_picker", _picker);
  fields("_closeButton", _closeButton);
  fields("_sortingMenu", _sortingMenu);
  fields("_filterMenu", _filterMenu);
}

void PopupFighters::Arrange(PopupTag tag, float footHeight) {
  Sibling<PopupExtension>().Tag = tag;
  PlaceHead(*_title, *_closeButton);
  PlaceFromTop(*_banner, MARGIN, ABOUT, {PICTURE, PICTURE});
  PlaceFromTop(*_description, LEFT, ABOUT, {WIDTH, PICTURE - LINE - 8});
  PlaceFromTop(*_timerText, LEFT, ABOUT + PICTURE - LINE, {WIDTH, LINE});
  StyleLabel(*_description, 32, Engine::TextAlignment::Left);
  _description->Wraps = true;
  _picker->MakeSections(2);
  _picker->SetMenus(*_sortingMenu, *_filterMenu);
  FillBelow(*_picker, LIST);
  if (footHeight > 0) Engine::RectOf(*_picker).SetOffsetMin({0, footHeight});
}

void PopupFighters::LeaveOutBanner() {
  constexpr float WHOLE = 1080 - 2 * MARGIN;
  _banner->Owner().SetActive(false);
  PlaceFromTop(*_description, MARGIN, ABOUT, {WHOLE, PICTURE - LINE - 8});
  PlaceFromTop(*_timerText, MARGIN, ABOUT + PICTURE - LINE, {WHOLE, LINE});
  _description->Alignment = Engine::TextAlignment::Centre;
}

void PopupFighters::PlaceSeason(Text& title, Timer& timer) {
  constexpr float TIME = 330, FOOT = ABOUT + PICTURE - LINE;
  PlaceFromTop(*_description, LEFT, ABOUT, {WIDTH, PICTURE - 2 * LINE - 8});
  PlaceFromTop(*_timerText, LEFT, FOOT - LINE, {WIDTH, LINE});
  PlaceFromTop(title, LEFT, FOOT, {WIDTH - TIME, LINE});
  PlaceFromTop(timer, LEFT + WIDTH - TIME, FOOT, {TIME, LINE});
  StyleLabel(title, 32, Engine::TextAlignment::Left);
}

void PopupFighters::PlaceInfo(Button& button) {
  PlaceFromTop(button, MARGIN, HEAD_TOP, {HEAD_BUTTON, HEAD_BUTTON});
}

void PopupFighters::OnEnabled() {
  Popup::OnEnabled();
  CloseOnClick(_closeButton);
  _listeners.Add(_picker->Picked, this, &PopupFighters::OnRosterCardClicked);
  _picker->OnCardShown = [this](CreaturePickerCard& card) { MarkCard(card); };
}

void PopupFighters::ShowHead(const std::string& title, const std::string& description,
                             const Ptr<Orvex::GlimraEvent>& event) {
  _title->SetText(title);
  _description->SetText(description);
  _timerText->SetPreTextLocId("IDS_EVENT_ENDS_IN");
  _timerText->CountDownTo(event);
}

void PopupFighters::ShowFighters(const std::string& title, const CreaturePicker::Creatures& known,
                                 const CreaturePicker::Creatures& unknown) {
  const auto rank = [](const Creature& creature) {
    if (creature.IsOwned()) return creature.IsFallen() ? 1 : 0;
    return PlayerSave::Instance().IsUnlockable(creature) ? 2 : 3;
  };
  _picker->Show({{.Title = title, .Creatures = known, .Rank = rank}, {.Creatures = unknown}});
}

void PopupFighters::MarkCard(CreaturePickerCard& card) const {
  const auto& creature = card.GetCreature();
  if (!creature) return;
  const bool isResting = RunningGame::Current().IsInSanctuary(creature->CreatureDataId);
  card.Card().SanctuaryIcon->Owner().SetActive(isResting);
  if (!creature->IsOwned()) {
    DinoCardHealthState::TakeFrom(card.Owner());
  } else if (isResting) {  // its mark has the place of the other ones
    DinoCardHealthState::PutOn(card.Owner()).Show(CreatureHealth::Of(*creature, &*creature->CreatureHpState));
  } else {
    const bool canReturn = bool(GetRestoreCost(*creature));
    DinoCardHealthState::PutOn(card.Owner()).Show(*creature, *creature->CreatureHpState, canReturn);
  }
  if (PlayerSave::Instance().IsUnlockable(*creature)) {
    card.Offer(Localize("IDS_CREATE"));
  } else if (creature->IsOwned() && creature->CreatureHpState->IsHealthy() && CanGrow(*creature)) {
    DinoCardHealthState::TakeFrom(card.Owner());  // it would lie over the word
    card.Offer(Localize("IDS_EVOLVE"));
  }
  if (!IsUnknown(*creature)) return;
  card.Card().ShowSpecies(*creature->Data, CardLook::Unknown);
  card.Card().ShowLine(CreatureCard::Line::None);
}

}  // namespace Zal
