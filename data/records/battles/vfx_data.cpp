#include "data/records/battles/vfx_data.h"

#include <algorithm>

#include "core/logging/log_wrapper.h"

namespace Zal {

void VfxData::Describe(Fields& fields) {
  fields("gon", SceneObjectName);
  fields("vfxsp", VfxSmallPrefab);
  fields("vfxspc", VfxSmallPrefabCrit);
  fields("vfxp", VfxMediumPrefab);
  fields("vfxpc", VfxMediumPrefabCrit);
  fields("vfxlp", VfxLargePrefab);
  fields("vfxlpc", VfxLargePrefabCrit);
  fields("sttc", SpawnToTinyCreature);
  fields("fgo", FollowSceneObject);
  fields("stgo", _spawnsToSceneObject);
  fields("co", CritOnly);
  fields("ib", IsBlood);
  fields("ts", TinyScale);
  fields("ss", SmallScale);
  fields("ms", MediumScale);
  fields("ls", LargeScale);
  fields("bvfxs", BossVfxScale);
  fields("po", PositionOffset);
  fields("lpx", LockPositionXaxis);
  fields("lpy", LockPositionYaxis);
  fields("lpz", LockPositionZaxis);
  fields("ro", RotationOffset);
  fields("lrx", LockRotationXaxis);
  fields("lry", LockRotationYaxis);
  fields("lrz", LockRotationZaxis);
  fields("irx", IgnoreRotationXaxis);
  fields("iry", IgnoreRotationYaxis);
  fields("irz", IgnoreRotationZaxis);
}

void VfxData::OnDataLoaded() {
  for (float* scale : {&TinyScale, &SmallScale, &MediumScale, &LargeScale, &BossVfxScale})
    *scale = std::max(*scale, 0.0f);
  if (_spawnsToSceneObject) FollowSceneObject = false;
}

void VfxDataItem::Describe(Fields& fields) {
  fields("vfxn", VfxName);
  fields("vfx", VfxData);
}

void VfxDataList::Describe(Fields& fields) { fields("vfxl", VfxList); }

Ptr<VfxData> VfxDataList::Find(std::string_view vfxName) const {
  const auto item = std::ranges::find(VfxList, vfxName, &VfxDataItem::VfxName);
  Ptr<VfxData> found = item == VfxList.end() ? nullptr : item->VfxData.Get();
  if (!found) LogWrapper::LogError("Can't find VfxData '" + std::string(vfxName) + "'.");
  return found;
}

}  // namespace Zal
