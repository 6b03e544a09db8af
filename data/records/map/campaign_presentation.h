// How the maps of the campaign and of tours move and sound. Trial isles have some of the sounds, too.
#pragma once
#include "data/framework/content.h"
#include "data/records/record.h"

namespace Zal {

struct CampaignScrollingConfiguration : Record {
  float ScrollingSpeed = 3;  // at 3, the land stays under the finger
  float ZDamping = 1.3f;     // seconds until the camera has caught up

  void Describe(Fields& fields) override;
};
using CampaignScrollingConfigWrapper = AuthoredObjectWrapper<CampaignScrollingConfiguration>;

struct CampaignSfxData : Record {
  SoundLink MissionUnlockSfx, MissionSelectSfx;
  SoundLink ChapterUnlockSfx, CampaignEndCelebrationSfx;
  // Of the gate that closes while another map is loaded. The loop sounds for as long as it is shut.
  SoundLink SagaMapDoorOpenSfx, SagaMapDoorLoopSfx, SagaMapDoorCloseSfx;

  void Describe(Fields& fields) override;
};
using CampaignSfxDataWrapper = AuthoredObjectWrapper<CampaignSfxData>;

}  // namespace Zal
