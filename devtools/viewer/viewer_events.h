// What the parts of the creature viewer tell one another. Only the screen knows the others:
//
//   _listeners.Add(ViewerEvents::Of(GetWorld()).ViewerDinoLoaded, this, &Checks::OnDinoLoaded);
#pragma once
#include <deque>
#include <string>
#include <vector>

#include "data/records/creatures/creature_static_data.h"
#include "engine/core/event.h"
#include "engine/scene/world.h"

namespace Zal {

enum class AssetType { Creature, Environment };

// From the worst on; None where there is nothing to judge.
enum class ValidationLevel { Error, Warning, Success, None };
enum class CreatureValidation { Data, Model, Mesh, Texture, Animation, HealthBar, Vfx };

// What a check has found in a model.
struct ValidationReport {
  ValidationLevel Level = ValidationLevel::None;
  CreatureValidation Type = CreatureValidation::Data;
  std::string Message;
  std::string AssetName;                            // the creature
  Engine::Ref<Engine::SceneObject> SelectedObject;  // the part of the model that it is about; perhaps none
  bool IsSequentially = false;                      // while all creatures are checked
};

struct ViewerEvents {
  using Object = Engine::Ref<Engine::SceneObject>;

  static ViewerEvents& Of(Engine::World& world) { return world.Get<ViewerEvents>(); }

  // --- What the developer picks: a species by its GUID, or a scene by its name, with its place in the list
  Engine::Event<AssetType> ClickTypeSelectButton;
  Engine::Event<AssetType, const std::string& /*guid*/, int32_t /*index*/> ClickAssetSelectButton;
  Engine::Event<AssetType, const std::deque<std::string>& /*guids*/> SelectMultiAssets;
  Engine::Event<AssetType, int32_t /*index*/> RequestScrollButtonClick;
  Engine::Event<bool> SceneCameraToggle;  // whether the surroundings' own camera looks now

  // --- What is there now. No object when it couldn't be loaded.
  Engine::Event<bool, CreatureType, const Object& /*creature*/, const std::string& /*guid*/> ViewerDinoLoaded;
  Engine::Event<> ViewerDinoRemoved;  // "None" was picked
  Engine::Event<const std::vector<Engine::SceneObject*>& /*roots*/, const std::string& /*name*/>
      ViewerSceneLoaded;

  // --- Its motions
  Engine::Event<> RequestPrevAnimation, RequestNextAnimation, PlayCreatureAnimation, PauseCreatureAnimation;
  Engine::Event<const std::string& /*name*/, bool> ViewerAnimationPlayed;

  // --- Checks
  Engine::Event<> ClickAllValidationButton, ValidateCreatureDone;
  Engine::Event<const ValidationReport&> ValidateCreature;
  Engine::Event<ValidationLevel, const std::string& /*message*/> ValidateScene;
};

}  // namespace Zal
