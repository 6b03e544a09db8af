#include "creatures/tooltip/fusion_cards.h"

#include <algorithm>

#include "core/util/localize.h"
#include "creatures/sheet/fusion_section.h"
#include "data/manager/data_manager.h"
#include "data/records/creatures/recipe.h"
#include "session/player/player_save.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

namespace {

constexpr float HALF = FusionCards::SIZE.X / 2, TITLE_HEIGHT = 44;
constexpr float CARD_SCALE = 0.5f, GAP = 12;

// As the sheet shows its hybrids: the name stands in place of the DNA.
void ShowCard(CreatureCard& card, const CreatureStaticData& species) {
  const PlayerSave& player = PlayerSave::Instance();
  const bool isKnown = IsKnownInFusions(species);
  card.ShowSpecies(species, !isKnown                          ? CardLook::Unknown
                            : player.IsCreatureOwned(species) ? CardLook::Owned
                                                              : CardLook::NotOwned);
  card.ShowLine(CreatureCard::Line::Level);
  card.LevelText->FontSize = 44;
  card.LevelText->SetText(Localize(isKnown ? species.LocalizedKeyName : "IDS_UNKNOWN"));
  card.Group->BlocksRaycasts = false;  // it only tells
}

}  // namespace

void FusionCards::Describe(Engine::Fields& fields) {
  fields("_ingredientsTitle", _ingredientsTitle);
  fields("_hybridsTitle", _hybridsTitle);
  fields("_cardRoot", _cardRoot);
}

void FusionCards::ArrangeTemplate() {
  Owner().Add<Engine::LayoutElement>().Prefer({SIZE.X, SIZE.Y});
  PutPart(GatherParts(*this), {}, SIZE);
  PutPart(*_cardRoot, {0, -TITLE_HEIGHT / 2}, {SIZE.X, SIZE.Y - TITLE_HEIGHT});
  for (const auto& title : {_ingredientsTitle, _hybridsTitle}) {
    StyleLabel(*title, 28, Engine::TextAlignment::Centre);
    title->SetText("");
  }
}

bool FusionCards::Show(const CreatureStaticData& species) {
  Species shown;
  _ingredientsTitle->SetText("");
  _hybridsTitle->SetText("");
  const bool isKnown = PlayerSave::Instance().IsCreatureDiscovered(species);
  const auto recipes = isKnown ? DataManager::Instance().GetRecipeFor(species) : std::vector<Ptr<Recipe>>();
  if (!recipes.empty()) {
    for (const auto& ingredient : {recipes.front()->Ingredient1, recipes.front()->Ingredient2})
      if (const auto found = ingredient.GetNoWarning()) shown.push_back(found);
    _ingredientsTitle->SetText(
        Localize("IDS_TOOLTIP_INGREDIENTS", {recipes.front()->GetRequiredLevelForFusion()}));
  }
  const size_t ingredients = shown.size();
  if (isKnown) std::ranges::copy(HybridsOf(species), std::back_inserter(shown));
  const size_t hybrids = shown.size() - ingredients;
  if (hybrids > 0) _hybridsTitle->SetText(Localize("IDS_SHEET_HYBRIDS"));
  _cards.Show(shown, [](CreatureCard& card, const auto& other) { ShowCard(card, *other); });
  // Each has half of the room when both are there.
  const float aside = ingredients > 0 && hybrids > 0 ? HALF / 2 : 0;
  PlaceCards(0, ingredients, *_ingredientsTitle, -aside);
  PlaceCards(ingredients, hybrids, *_hybridsTitle, aside);
  return !shown.empty();
}

void FusionCards::PlaceCards(size_t first, size_t count, Engine::Text& title, float middle) {
  const float room = middle == 0 ? SIZE.X : HALF;
  PutPart(title.Owner(), {middle, (SIZE.Y - TITLE_HEIGHT) / 2}, {room - GAP, TITLE_HEIGHT});
  const float usual = CreatureCard::WIDTH * CARD_SCALE + GAP;
  const float step = std::min(usual, room / static_cast<float>(std::max<size_t>(count, 1)));
  const float scale = CARD_SCALE * step / usual;
  for (size_t i = 0; i < count; i++) {
    Engine::SceneObject& card = _cards[first + i].Owner();
    const float place = static_cast<float>(i) - static_cast<float>(count - 1) / 2;
    PutPart(card, {middle + place * step, 0}, {CreatureCard::WIDTH, CreatureCard::HEIGHT});
    card.LocalScale = {scale, scale, 1};
  }
}

}  // namespace Zal
