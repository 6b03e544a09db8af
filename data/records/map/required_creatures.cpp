/*
 * Takes the creatures from a running event or, failing that, from the configured record, and gives
 * them as a list or one by one.
 */
#include "data/records/map/required_creatures.h"

#include "data/framework/assets_manager.h"
#include "data/framework/running_game.h"

namespace Zal {

void PostFTUERequiredDinosData::Describe(Fields& fields) { fields("rd", RequiredDinos); }

std::vector<Ptr<CreatureStaticData>> PostFTUERequiredDinosData::GetRequiredDinos(bool forceIgnoreGlimra) {
  if (!forceIgnoreGlimra) {
    // An event's list replaces the configured one whole: if it holds one creature, index 1 gives
    // none.
    if (auto creatures = RunningGame::Current().RequiredCreaturesOfEvent()) return *std::move(creatures);
  }
  std::vector<Ptr<CreatureStaticData>> creatures;
  if (const auto data = GetConfiguration<PostFTUERequiredDinosData>()) {
    // Each link adds one entry, so positions match the configured list.
    for (const auto& link : data->RequiredDinos) creatures.push_back(link.Get());
  }
  return creatures;
}

Ptr<CreatureStaticData> PostFTUERequiredDinosData::GetRequiredDino(int32_t index, bool forceIgnoreGlimra) {
  if (index < 0) return nullptr;
  const auto creatures = GetRequiredDinos(forceIgnoreGlimra);
  const auto place = static_cast<size_t>(index);
  return place < creatures.size() ? creatures[place] : nullptr;
}

}  // namespace Zal
