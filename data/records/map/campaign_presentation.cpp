/*
 * Ties the scrolling and sound settings of the campaign to the short keys of their records; a key
 * changed here must change in the data, too.
 */
#include "data/records/map/campaign_presentation.h"

namespace Zal {

void CampaignScrollingConfiguration::Describe(Fields& fields) {
  fields("cscs", ScrollingSpeed);
  fields("cscz", ZDamping);
}

void CampaignSfxData::Describe(Fields& fields) {
  fields("cmusfx", MissionUnlockSfx);
  fields("cmssfx", MissionSelectSfx);
  fields("ccusfx", ChapterUnlockSfx);
  fields("cecsfx", CampaignEndCelebrationSfx);
  fields("csmdosfx", SagaMapDoorOpenSfx);
  fields("csmdlsfx", SagaMapDoorLoopSfx);
  fields("csmdcsfx", SagaMapDoorCloseSfx);
}

}  // namespace Zal
