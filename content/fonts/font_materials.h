// The materials that letters are drawn with, by the names that font styles call them.
#pragma once

namespace Engine {
class World;
}

namespace Zal {

void DefineFontMaterials(Engine::World& world);

}  // namespace Zal
