// Makes the features of a map object work.
#pragma once
#include "data/records/map/map_object_feature.h"
#include "engine/scene/scene_object.h"

namespace Zal {

// The object has its MapObjectLocation. The prefix tells objects apart that stand at one place.
void ExecuteFeatures(Engine::SceneObject& mapObject, const std::string& prefix,
                     const std::vector<Engine::Ptr<IMapObjectFeature>>& features);

}  // namespace Zal
