// Visual effects on the creatures of a battle: what each looks like and where on a body it is. A list names them; the
// game asks for an effect by its name there, such as "Stun".
#pragma once
#include "data/records/record.h"

namespace Zal {

struct VfxData : Record {
  // Where on the body: the name of a part of the model, such as "Chest".
  std::string SceneObjectName;

  // For each size of creature, with another look for critical hits. What is left out looks as for medium ones, and as
  // other hits do.
  TemplateLink VfxSmallPrefab, VfxSmallPrefabCrit;
  TemplateLink VfxMediumPrefab, VfxMediumPrefabCrit;
  TemplateLink VfxLargePrefab, VfxLargePrefabCrit;
  float TinyScale = 1, SmallScale = 1, MediumScale = 1, LargeScale = 1;
  float BossVfxScale = 1;  // on top of the others

  bool CritOnly = false;
  bool IsBlood = false;              // players may choose not to see it
  bool SpawnToTinyCreature = false;  // each body of a group has its own
  bool FollowSceneObject = true;

  // From the part, as the creature stands; degrees for the rotation. The part's own place is locked on an axis when the
  // effect keeps the place it began at, and its rotation is ignored where the effect stays upright.
  Vector3 PositionOffset, RotationOffset;
  bool LockPositionXaxis = false, LockPositionYaxis = false, LockPositionZaxis = false;
  bool LockRotationXaxis = false, LockRotationYaxis = false, LockRotationZaxis = false;
  bool IgnoreRotationXaxis = false, IgnoreRotationYaxis = false, IgnoreRotationZaxis = false;

  void Describe(Fields& fields) override;
  void OnDataLoaded() override;

 private:
  bool _spawnsToSceneObject = false;  // the same as not to follow it
};
using VfxDataWrapper = AuthoredObjectWrapper<VfxData>;

struct VfxDataItem : Record {
  std::string VfxName;
  DataLink<Zal::VfxData> VfxData;

  void Describe(Fields& fields) override;
};

struct VfxDataList : Record {
  std::vector<VfxDataItem> VfxList;

  // The first one of the name. None, and a message, when there is none.
  Ptr<VfxData> Find(std::string_view vfxName) const;

  void Describe(Fields& fields) override;
};
using VfxDataListWrapper = AuthoredObjectWrapper<VfxDataList>;

}  // namespace Zal
