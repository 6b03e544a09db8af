/*
 * Ties the shared shaders and the cloak material to their data keys; "fsa", "fsb" and "fsc" are
 * the fur shaders of 2, 5 and 10 layers.
 */
#include "data/records/settings/global_creature_visual_data.h"

namespace Zal {

void GlobalCreatureVisualData::Describe(Fields& fields) {
  fields("ds", DefaultShader);
  fields("fsa", FurShader2);
  fields("fsb", FurShader5);
  fields("fsc", FurShader10);
  fields("cm", CloakMaterial);
}

}  // namespace Zal
