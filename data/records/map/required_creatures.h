// The creatures that the map puts forward to a player who has just finished the tutorial.
#pragma once
#include "data/records/record.h"

namespace Zal {

struct PostFTUERequiredDinosData : Record {
  static constexpr std::string_view CONFIG_KEY = "PFTUE_RD";

  std::vector<DataLink<CreatureStaticData>> RequiredDinos;  // the first four stand on the map together

  // A running live event may bring others in their place, unless events are to be ignored.
  static std::vector<Ptr<CreatureStaticData>> GetRequiredDinos(bool forceIgnoreGlimra);
  // None beyond the end.
  static Ptr<CreatureStaticData> GetRequiredDino(int32_t index, bool forceIgnoreGlimra);

  void Describe(Fields& fields) override;
};
using PostFTUERequiredDinosWrapper = AuthoredObjectWrapper<PostFTUERequiredDinosData>;

}  // namespace Zal
