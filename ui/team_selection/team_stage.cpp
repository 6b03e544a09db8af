#include "ui/team_selection/team_stage.h"

#include "data/records/creatures/creature_static_data.h"
#include "engine/interface/image.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

namespace {

constexpr int MOST = 4;
constexpr float WIDTH = 992, HEIGHT = 960;

}  // namespace

void TeamStage::Describe(Engine::Fields& fields) { fields("_figures", _figures, Engine::Count{MOST}); }

void TeamStage::ArrangeTemplate() {
  auto& ground = Owner().Add<Engine::Image>();  // the screen's own
  ground.SetAlpha(0);
  ground.IsRaycastTarget = false;
  for (const auto& figure : _figures) PutPart(figure->Owner(), {}, {WIDTH, HEIGHT});
}

void TeamStage::Show(const std::vector<Ptr<Creature>>& team) {
  const size_t shown = std::min(team.size(), _figures.size());
  const float columns = shown > 1 ? 2 : 1, rows = shown > 2 ? 2 : 1;
  const Engine::Vector2 room{WIDTH / columns, HEIGHT / rows};
  for (size_t i = 0; i < _figures.size(); i++) {
    _figures[i]->Owner().SetActive(i < shown);
    if (i >= shown) continue;
    const auto column = static_cast<float>(i % 2), row = static_cast<float>(i / 2);
    const float left = i + 1 == shown && i % 2 == 0 ? 0 : (column - (columns - 1) / 2) * room.X;
    PutPart(_figures[i]->Owner(), {left, ((rows - 1) / 2 - row) * room.Y},
            room * (rows > 1      ? 1.02f
                    : columns > 1 ? 1.25f
                                  : 0.95f));
    _figures[i]->Show(team[i]->Data->GetCreatureSkinAsset(team[i]->SkinId, CreatureType::Lab));
    _figures[i]->Do("Interaction");
  }
}

}  // namespace Zal
