#include "features/sanctuaries/interface/sanctuary_enclosure_view_controller.h"

#include <algorithm>

#include "base/values/text.h"
#include "core/util/localize.h"
#include "engine/interface/label.h"
#include "engine/scene/world.h"
#include "events/sanctuary_events.h"
#include "features/sanctuaries/interface/view_parts.h"
#include "features/sanctuaries/manager/sanctuary_manager.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/scrolled_list.h"

namespace Zal {

using Point = EnclosureController::Point;

namespace {

constexpr float CARD_SCALE = 0.7f, GAP = 8, MARGIN = 24, ROW = 300;

// Those that hold a creature first, in the order in which they came.
bool ComesBefore(const Point& one, const Point& other) {
  const auto dino = one->GetSanctuaryDinoObject(), otherDino = other->GetSanctuaryDinoObject();
  if (!dino || !otherDino) return bool(dino) && !otherDino;
  return dino->CreaturePlacementTimeSeconds < otherDino->CreaturePlacementTimeSeconds;
}

}  // namespace

void SanctuaryEnclosureViewController::Describe(Engine::Fields& fields) {
  fields("_ground", _ground, Engine::OnSameObject{});
  fields("_enclosureTextDesc", _enclosureTextDesc);
  fields("_previousButton", _previousButton);
  fields("_nextButton", _nextButton);
  fields("_grid", _grid);
  fields("_cardTemplate", _cardTemplate);
}

void SanctuaryEnclosureViewController::ArrangeTemplate() {
  _ground->MakeInvisible();
  PutAt(_enclosureTextDesc->Owner(), {0.5f, 0}, {0, 400}, {560, 70});
  PutAt(_previousButton->Owner(), {0, 0}, {90, 400}, {120, 90});
  PutAt(_nextButton->Owner(), {1, 0}, {-90, 400}, {120, 90});
  PutAt(_grid->Owner(), {0.5f, 0}, {0, 170}, {1080, ROW});
  _grid->Owner().Add<Engine::Image>().SetAlpha(0);  // fingers hold on to it between the cards
  StyleLabel(*_enclosureTextDesc, 50, Engine::TextAlignment::Centre);
}

void SanctuaryEnclosureViewController::OnCreated() { _row = BeginAtLeft(*_grid, ROW); }

void SanctuaryEnclosureViewController::OnEnabled() {
  SetLabel(*_previousButton, "<size=64><sprite=left></size>");
  SetLabel(*_nextButton, "<size=64><sprite=right></size>");
  _listeners.Add(_previousButton->Clicked, [this] { Turn(-1); });
  _listeners.Add(_nextButton->Clicked, [this] { Turn(1); });
  _listeners.Add(EventDelegate::RefreshEnclosureUIEvent, this, &SanctuaryEnclosureViewController::Refresh);
  Refresh();
}

void SanctuaryEnclosureViewController::Turn(int32_t by) {
  const auto count = static_cast<int32_t>(_enclosureScene.size());
  if (count == 0) return;
  _activeEncolosureSceneIndex = (_activeEncolosureSceneIndex + by + count) % count;
  ActiveCurrentEncoloser();
}

void SanctuaryEnclosureViewController::ActiveCurrentEncoloser() {
  if (_enclosureScene.empty()) return;
  const int32_t shown = _activeEncolosureSceneIndex;
  for (const auto& scene : _enclosureScene) scene->SetActive(-1);
  _enclosureScene[static_cast<size_t>(shown)]->SetActive(shown);
  MakeCards(SanctuaryManager::GetSanctuaryEnclosureTotalSlotsCount(shown));
  Refresh();
}

void SanctuaryEnclosureViewController::MakeCards(int32_t count) {
  for (const auto& card : _cards) GetWorld().Destroy(card->Owner());
  _cards.clear();
  _dinos.clear();
  float left = MARGIN;
  for (int32_t i = 0; i < count; i++) {
    EnclosureCardController& card = Engine::Instantiate(_cardTemplate, &*_row);
    PlacePart(card, {left, 40, CreatureCard::WIDTH, CreatureCard::HEIGHT});
    card.Owner().LocalScale = {CARD_SCALE, CARD_SCALE, 1};
    _cards.emplace_back(card);
    left += CreatureCard::WIDTH * CARD_SCALE + GAP;
  }
  SetRowWidth(*_grid, left - GAP + MARGIN);
}

void SanctuaryEnclosureViewController::Refresh() {
  if (_enclosureScene.empty()) return;
  const auto shown = static_cast<size_t>(_activeEncolosureSceneIndex);
  std::vector<Point>* const points = _enclosureScene[shown]->GetCurrentEnclosureDinoPoint();
  if (!points) return;
  std::ranges::stable_sort(*points, &ComesBefore);
  const SanctuarySave::Dinos before = std::exchange(_dinos, {});
  for (size_t i = 0; i < std::min(_cards.size(), points->size()); i++) {
    const auto& dino = _dinos.emplace_back((*points)[i]->GetSanctuaryDinoObject());
    const bool isNew = dino && !before.empty() && std::ranges::none_of(before, [&](const auto& other) {
                         return other && other->IsSameAs(*dino);
                       });
    _cards[i]->Init(_activeEncolosureSceneIndex, dino, static_cast<int32_t>(i), isNew);
  }
  _enclosureTextDesc->SetText(Localize("IDS_ENCLOSURE", {_activeEncolosureSceneIndex + 1}));
}

}  // namespace Zal
