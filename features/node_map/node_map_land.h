// The land of a map with places: an island that keeps clear of them and of the ways between them, and always reaches around
// them all.
#pragma once
#include <span>
#include <string>

#include "engine/rendering/sprite.h"
#include "engine/scene/scene_object.h"
#include "features/node_map/node_map_plan.h"

namespace Zal {

struct NodeMapLand {
  // The scenes of maps that have a land of their own. Any other name gets one of these.
  static std::span<const char* const> Scenes();

  // Below the parent, with the colours of the air, which the whole world shares.
  static void AddTo(Engine::SceneObject& parent, const NodeMapPlan& plan, const std::string& scene);

  // A small island of that land, alone in its water, for screens that lead there.
  static Engine::Ptr<Engine::Sprite> PictureOf(const std::string& scene);
};

}  // namespace Zal
