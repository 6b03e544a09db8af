#include "ui/arenas/loading_arena.h"

#include "engine/scene/template.h"
#include "engine/scene/world.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

void LoadingArena::Describe(Engine::Fields& fields) {
  fields("_land", _land);
  fields("_icon", _icon);
}

void LoadingArena::ArrangeTemplate() {
  constexpr float ABOVE = 720;
  PutPart(Owner(), {}, {ArenaBackdrop::SIDE, ArenaBackdrop::SIDE});
  PutPart(GatherParts(*this), {}, {ArenaBackdrop::SIDE, ArenaBackdrop::SIDE});
  PutPart(_land->Owner(), {}, {ArenaBackdrop::SIDE, ArenaBackdrop::SIDE});
  PutPart(_icon->Owner(), {0, ABOVE}, ArenaIcon::SIZE);
}

bool LoadingArena::ShowAt(Engine::SceneObject& place) {
  const ShownArena arena = Engine::World::Current().Get<NextArena>().Find();
  auto shown = place.GetBelow<LoadingArena>(Engine::Search::All);
  if (!shown) shown = Engine::Instantiate(Engine::Template<LoadingArena>(), &place);
  shown->Show(arena);
  return !arena.Scene.empty();
}

void LoadingArena::Show(const ShownArena& arena) {
  _land->Show(arena.Scene);
  _icon->Owner().SetActive(!arena.Name.empty());
  _icon->Show(arena);
}

}  // namespace Zal
