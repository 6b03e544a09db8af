#include "ui/team_selection/team_stage.h"

#include <algorithm>

#include "data/records/creatures/creature_static_data.h"
#include "engine/interface/image.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

namespace {

constexpr int MOST = 4;
constexpr float WIDTH = 992, HEIGHT = 960;

}  // namespace

void TeamStage::Describe(Engine::Fields& fields) {
  fields("_land", _land);
  fields("_opponents", _opponents, Engine::Count{MOST});
  fields("_figures", _figures, Engine::Count{MOST});
}

void TeamStage::ArrangeTemplate() {
  auto& ground = Owner().Add<Engine::Image>();  // the screen's own
  ground.SetAlpha(0);
  ground.IsRaycastTarget = false;
  PutPart(_land->Owner(), {}, {ArenaBackdrop::SIDE, ArenaBackdrop::SIDE});
  for (const Figures& row : {_opponents, _figures})
    for (const auto& figure : row) PutPart(figure->Owner(), {}, {WIDTH / MOST, WIDTH / MOST});
}

void TeamStage::Show(const Creatures& team, const Creatures& opponents, const std::string& arena) {
  const bool isEmpty = team.empty();
  _land->Show(isEmpty ? "" : arena);
  PutInRow(_opponents, isEmpty ? Creatures() : opponents, 0.46f * HEIGHT, 300);
  PutInRow(_figures, team, 0.1f * HEIGHT, 460);
}

void TeamStage::PutInRow(const Figures& figures, const Creatures& creatures, float ground, float largest) {
  const size_t shown = std::min(creatures.size(), figures.size());
  const float step = std::min(WIDTH / float(std::max<size_t>(shown, 1)), largest);
  const float side = std::min(step * 1.25f, largest);  // there is air around each
  for (size_t i = 0; i < figures.size(); i++) {
    figures[i]->Owner().SetActive(i < shown);
    if (i >= shown) continue;
    const float place = (float(i) - float(shown - 1) / 2) * step;
    PutPart(figures[i]->Owner(), {place, ground + (side - HEIGHT) / 2}, {side, side});
    figures[i]->Show(creatures[i]->Data->GetCreatureSkinAsset(creatures[i]->SkinId, CreatureType::Lab));
    figures[i]->Do("Interaction");
  }
}

}  // namespace Zal
