#include "ui/widgets/images/arena_backdrop.h"

#include <algorithm>
#include <cmath>
#include <unordered_map>

#include "battle/arena/arena_model.h"
#include "battle/arena/arena_pictures.h"
#include "engine/rendering/sprite.h"
#include "engine/scene/world.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

namespace {

constexpr size_t PIECES = 18;  // in the air

// Arenas below their skies. They fade out above and below, so that no screen shows where the picture ends.
struct SoftArenas {
  std::unordered_map<std::string, Engine::Ptr<Engine::Sprite>> Known;  // by the name of the arena's scene
};

Engine::Ptr<Engine::Sprite> Soften(const Engine::Sprite& land, const ArenaColours& colours) {
  constexpr float SKY = 0.4f, ABOVE = 0.3f, BELOW = 0.2f;  // parts of the height
  const auto picture = Engine::New<Engine::Texture>(*land.Texture);
  picture->Half = nullptr;
  for (int i = 0; i < picture->Width * picture->Height; i++) {
    uint8_t* const pixel = &picture->Pixels[size_t(i) * 4];
    const float row = float(i / picture->Width) / float(picture->Height - 1), own = float(pixel[3]) / 255;
    const Engine::Colour sky = Engine::Lerp(colours.Sky, colours.Haze, row / SKY);
    const float behind[] = {sky.R, sky.G, sky.B};
    for (int part = 0; part < 3; part++)
      pixel[part] = uint8_t(float(pixel[part]) * own + 255 * Engine::Clamp01(behind[part]) * (1 - own));
    const float share = Engine::Clamp01(std::min(row / ABOVE, (1 - row) / BELOW));
    pixel[3] = uint8_t(255 * share * share * (3 - 2 * share));
  }
  return Engine::New<Engine::Sprite>(land.Name, picture, land.Piece);
}

Engine::Ptr<Engine::Sprite> SoftArena(Engine::World& world, const std::string& scene) {
  Engine::Ptr<Engine::Sprite>& sprite = world.Get<SoftArenas>().Known[scene];
  if (!sprite) sprite = Soften(*world.Get<ArenaPictures>().Of(scene), ArenaColours::Of(scene));
  return sprite;
}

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
  _picture->Sprite = SoftArena(GetWorld(), scene);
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
