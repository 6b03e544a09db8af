#include <gmock/gmock.h>

#include "core/logging/log_wrapper.h"
#include "data/delivery/data_manager_required_data.h"
#include "data/framework/memory_data.h"
#include "data/framework/online_option_compression.h"
#include "data/framework/online_option_utils.h"

namespace Zal {
namespace {

using Engine::InvalidOperation;
using OrvexNet::GameServerMap;
using OrvexNet::SessionList;
using testing::ElementsAre;
using testing::Pair;

Ptr<AuthoredDataUnit> Unit(std::string name, std::string checksum, GameServerMap data) {
  auto unit = New<AuthoredDataUnit>();
  unit->Name = std::move(name);
  unit->Checksum = std::move(checksum);
  unit->Data = New<GameServerMap>(std::move(data));
  return unit;
}

TEST(Delivery, PiecesOfAUnitAreJoinedInTheOrderOfTheirArrival) {
  const DataManagerRequiredData data(
      {Unit("cr_chk0", "aa", {{"$type", "first"}, {"rex", SessionList{"r1", "r2"}}}), Unit("rew", "xx", {}),
       Unit("cr_chk1", "bb", {{"$type", "second"}, {"fox", "[\"f1\"]"}, {"broken", 5}})});

  const Ptr<AuthoredDataUnit> creatures = data.getAuthoredUnit("cr");
  EXPECT_EQ(creatures->Checksum, OnlineOptionUtils::GetChecksum("aabb"));
  EXPECT_EQ(creatures->Data->Get<std::string>("$type"), "first");
  const auto records = creatures->EncodedRecords();
  EXPECT_THAT(std::vector(records.begin(), records.end()),
              ElementsAre(Pair("fox", ElementsAre("f1")), Pair("rex", ElementsAre("r1", "r2"))));
  EXPECT_EQ(data.getAuthoredUnit("rew")->Checksum, "xx");
  EXPECT_FALSE(data.getAuthoredUnit("mld"));
}

TEST(Delivery, ARecordInTwoPiecesIsRefused) {
  EXPECT_THROW(DataManagerRequiredData({Unit("cr_chk0", "a", {{"rex", SessionList{}}}),
                                        Unit("cr_chk1", "b", {{"rex", SessionList{}}})}),
               InvalidOperation);
}

TEST(Delivery, WhatTheServerPacksTheClientReads) {
  MemoryData data;
  const auto asset = data.Add("leaf", New<AssetProperties>());
  asset->Path = std::string(200'000, 'x') + "\xC3\xA9";
  const auto packed =
      OnlineOptionUtils::CreateCompressedDictionary(std::vector{DataLink<AssetProperties>("leaf")});

  const auto unit =
      Unit("as", "c", {{"data", SessionList(packed.At("leaf").begin(), packed.At("leaf").end())}});
  const auto read =
      OnlineOptionCompression::UncompressDataAndCreate<AssetProperties>(unit->EncodedConfiguration());
  EXPECT_EQ(read->Path, asset->Path);
}

}  // namespace
}  // namespace Zal
