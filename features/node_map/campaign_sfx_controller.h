// Plays the sounds of the campaign's, the tours' and the trial isles' maps:
//
//   CampaignSfxController::PlaySfx(&CampaignSfxData::MissionSelectSfx);
#pragma once
#include <memory>

#include "data/records/map/campaign_presentation.h"

namespace Zal {

struct CampaignSfxController {
  // Nothing happens for a sound that the data doesn't have.
  static void PlaySfx(SoundLink CampaignSfxData::* sound);
  // Again and again, for as long as it lives.
  class Loop {
   public:
    Loop() = default;
    explicit Loop(SoundLink CampaignSfxData::* sound);

   private:
    std::shared_ptr<int32_t> _id;
  };
};

}  // namespace Zal
