#include "fx/skins/hologram_light.h"

#include "content/bundles/asset_bundle_manager.h"
#include "data/records/creatures/creature_static_data.h"
#include "engine/rendering/mesh_renderer.h"

namespace Zal {

void LoadHologramLight(const Engine::Ref<Engine::Component>& caller, const CreatureStaticData& species,
                       Engine::SceneObject& hologram) {
  constexpr const char* COLOUR = "_HologramColor";
  const auto light = species.HoloMaterial.GetNoWarning();
  if (!light) return;
  AssetBundleManager::Instance().LoadAssetAsyncWithCheckingCaller<Engine::Material>(
      caller, *light, [model = Engine::Ref(hologram)](const Engine::Asset& asset, const std::string&) {
        const auto material = asset.As<Engine::Material>();
        if (!material || !model) return;
        for (const auto& skin : model->GetAllBelow<Engine::SkinnedRenderer>(Engine::Search::All))
          for (const auto& own : skin->Materials())
            if (own) own->SetColour(COLOUR, material->GetColour(COLOUR));
      });
}

}  // namespace Zal
