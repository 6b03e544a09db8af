#include "ui/widgets/images/arena_backdrop.h"

#include <cmath>

#include "battle/arena/arena_model.h"
#include "battle/arena/arena_pictures.h"
#include "engine/rendering/sprite.h"
#include "engine/scene/world.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

namespace {

constexpr size_t PIECES = 18;  // in the air

}  // namespace

void ArenaBackdrop::Describe(Engine::Fields& fields) {
  fields("_picture", _picture);
  fields("_air", _air, Engine::Count{PIECES});
}

void ArenaBackdrop::ArrangeTemplate() {
  PutPart(Owner(), {}, {SIDE, SIDE});
  PutPart(GatherParts(*this), {}, {SIDE, SIDE});
  PutPart(_picture->Owner(), {}, {SIDE, SIDE});
  _picture->IsRaycastTarget = false;
  for (size_t i = 0; i < _air.size(); i++) {
    const float side = 8 + 4 * float(i % 4);
    PutPart(_air[i]->Owner(), {}, {side, side});
    _air[i]->Sprite = Engine::New<Engine::Sprite>("dot");
    _air[i]->IsRaycastTarget = false;
  }
}

void ArenaBackdrop::Show(const std::string& scene) {
  Owner().SetActive(!scene.empty());
  if (scene.empty()) return;
  _picture->Sprite = GetWorld().Get<ArenaPictures>().Of(scene);
  const ArenaColours colours = ArenaColours::Of(scene);
  for (const auto& piece : _air) piece->Colour = colours.Air.WithAlpha(0.7f);
  _doesAirFall = colours.DoesAirFall;
}

// Each piece has a way of its own, again and again.
void ArenaBackdrop::OnFrame() {
  const auto time = static_cast<float>(GetWorld().Clock.UnscaledTime());
  for (size_t i = 0; i < _air.size(); i++) {
    const auto number = float(i);
    const float way = time * (0.05f + 0.01f * float(i % 5)) + number * 0.37f;
    const float height = (way - std::floor(way) - 0.5f) * SIDE;
    const float across = (number + 0.5f) / float(PIECES) - 0.5f;
    Engine::RectOf(*_air[i]).SetAnchoredPosition(
        {across * SIDE + 40 * std::sin(time * 0.7f + number), _doesAirFall ? -height : height});
  }
}

}  // namespace Zal
