#include "features/node_map/campaign_sfx_controller.h"

#include "content/audio/audio_manager.h"
#include "content/bundles/asset_bundle_manager.h"
#include "data/framework/assets_manager.h"

namespace Zal {

namespace {

void Load(SoundLink CampaignSfxData::* sound, std::function<void(const Ptr<AudioEvent>&)> play) {
  const auto sounds = GetConfiguration<CampaignSfxData>();
  const auto asset = sounds ? ((*sounds).*sound).GetNoWarning() : std::nullopt;
  if (!asset || !AssetBundleManager::IsValid()) return;
  AssetBundleManager::Instance().LoadAssetAsync<AudioEvent>(
      *asset, [play = std::move(play)](const Engine::Asset& loaded, const std::string&) {
        play(loaded.As<AudioEvent>());
      });
}

}  // namespace

void CampaignSfxController::PlaySfx(SoundLink CampaignSfxData::* sound) {
  Load(sound, [](const auto& loaded) { AudioManager::Instance().PlayAudioEventOneOff(loaded); });
}

CampaignSfxController::Loop::Loop(SoundLink CampaignSfxData::* sound)
    : _id(new int32_t(0), [](const int32_t* id) {
        if (AudioManager::IsIdValid(*id)) AudioManager::Release(*id);
        delete id;
      }) {
  Load(sound, [id = std::weak_ptr(_id)](const auto& loaded) {
    if (const auto wanted = id.lock()) *wanted = AudioManager::Instance().PlayAudioEvent(loaded);
  });
}

}  // namespace Zal
