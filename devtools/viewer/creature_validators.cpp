#include "devtools/viewer/creature_validators.h"

#include "base/toolbox/scene_extensions.h"
#include "battle/match/battle_asset_factory.h"
#include "data/records/battles/battle_game_mode.h"
#include "data/records/battles/vfx_data.h"
#include "data/records/creatures/size.h"
#include "engine/animation/animator.h"
#include "engine/core/contains.h"
#include "engine/rendering/mesh_renderer.h"

namespace Zal {

namespace {

using Level = ValidationLevel;
using Type = CreatureValidation;

class Examination {
 public:
  Examination(const ViewerEvents::Object& model, const Engine::Ptr<CreatureStaticData>& species,
              CreatureType type, const TellValidation& tell)
      : _model(model), _species(species), _type(type), _tell(tell) {}

  void Run() {
    using Check = Level (Examination::*)();
    for (const Check check : {&Examination::FindData, &Examination::FindSkin, &Examination::FindMesh,
                              &Examination::FindColours, &Examination::FindMotions})
      if ((this->*check)() == Level::Error) return;
    if (_type != CreatureType::Battle) return;
    FindPlacesOfEffects();
    FindKnownSize();
  }

 private:
  // What is wrong is about the whole model, unless a part is named.
  Level Tell(Level level, Type type, const std::string& message, const ViewerEvents::Object& part = {}) {
    _tell(level, type, message, level == Level::Success || part ? part : _model);
    return level;
  }

  Level FindData() {
    if (_model) return Tell(Level::Success, Type::Data, "Finded the creature data.");
    if (!_species) return Tell(Level::Error, Type::Data, "Fail to find the creature asset.");
    const bool hasBundle = !_species->GetCreatureSkinAsset(_type).BundleName().empty();
    return Tell(
        Level::Error, Type::Data,
        hasBundle ? "Fail to find the creature data." : "Fail to find the Bundle for " + _species->DevName);
  }

  Level FindSkin() {
    _skin = _model->GetBelow<Engine::SkinnedRenderer>(Engine::Search::All);
    return _skin ? Tell(Level::Success, Type::Model, "The creature model was loaded.")
                 : Tell(Level::Error, Type::Model, "Fail to load the creature model.");
  }

  Level FindMesh() {
    return _skin->Mesh && !_skin->Mesh->Triangles.empty()
               ? Tell(Level::Success, Type::Mesh, "Finded the creature mesh.")
               : Tell(Level::Error, Type::Mesh, "Fail to find the creature mesh.");
  }

  // Models have a colour at each corner in place of a texture.
  Level FindColours() {
    return _skin->Mesh->Colours.size() == _skin->Mesh->Vertices.size()
               ? Tell(Level::Success, Type::Texture, "Finded the main texture.")
               : Tell(Level::Warning, Type::Texture, "Fail to find the main texture.", _skin->Owner());
  }

  Level FindMotions() {
    const auto animator = _model->GetBelow<Engine::Animator>(Engine::Search::All);
    if (!animator || !animator->Controller() || animator->Controller()->States().empty())
      return Tell(Level::Error, Type::Animation, "Fail to find the creature animations.");
    bool hasFailed = false;
    for (const auto& state : animator->Controller()->States()) {
      // It lasts until the creature strikes.
      const bool mustLoop = state->Name == "ChargeUp";
      if (!state->Motion) {
        Tell(Level::Warning, Type::Animation, "Fail to find the " + state->Name + " animation",
             animator->Owner());
      } else if (mustLoop && !state->Loops) {
        Tell(Level::Error, Type::Animation, state->Name + " animation doesn't loop", animator->Owner());
        hasFailed = true;
      }
    }
    return hasFailed ? Level::Error : Tell(Level::Success, Type::Animation, "Finded the creature animations");
  }

  Level FindPlacesOfEffects() {
    const auto battle = BattleAssetFactory::GetBattleGameMode(GameMode::Seasonal);
    const auto effects = battle ? battle->VfxDataList.GetNoWarning() : nullptr;
    if (!effects) return Tell(Level::Error, Type::Vfx, "Fail to find the vfx data.");
    for (const VfxDataItem& item : effects->VfxList) {
      const auto effect = item.VfxData.Get();
      if (effect && !Orvex::FindObject(*_model, effect->SceneObjectName))
        return Tell(Level::Error, Type::Vfx, "Fail to find the vfx target by " + effect->SceneObjectName);
    }
    return Tell(Level::Success, Type::Vfx, "Finded the creature vfx.");
  }

  // Its height comes from the model. What may be missing is a size that battles know.
  Level FindKnownSize() {
    const auto size = _species ? _species->Size() : nullptr;
    constexpr std::string_view SIZES[] = {"Small", "Medium", "Large"};
    if (!size || !Engine::Contains(SIZES, size->DevName))
      return Tell(Level::Error, Type::HealthBar, "Fail to find the creature healthbar parent.");
    return Tell(Level::Success, Type::HealthBar, "Finded the creature healthbar parent.");
  }

  const ViewerEvents::Object& _model;
  const Engine::Ptr<CreatureStaticData>& _species;
  const CreatureType _type;
  const TellValidation& _tell;
  Engine::Ref<Engine::SkinnedRenderer> _skin;
};

}  // namespace

void ValidateModel(const ViewerEvents::Object& model, const Engine::Ptr<CreatureStaticData>& species,
                   CreatureType type, const TellValidation& tell) {
  Examination(model, species, type, tell).Run();
}

}  // namespace Zal
