#include "fx/effects/vfx.h"

#include "base/toolbox/scene_extensions.h"
#include "content/bundles/asset_bundle_manager.h"
#include "core/logging/log_wrapper.h"
#include "data/framework/assets_manager.h"
#include "data/records/settings/game_settings_configuration.h"
#include "engine/core/contains.h"
#include "engine/scene/template.h"
#include "fx/effects/blood_manager.h"
#include "fx/effects/change_blood_color.h"
#include "fx/effects/vfx_pool.h"

namespace Zal {

namespace {

constexpr float LENGTH_WITHOUT_ANIMATION = 1;
constexpr float LONGEST_LOAD = 5;  // seconds; later, nobody would know what it belongs to

const TemplateLink& ChooseTemplate(const VfxData& data, UnitSize size, bool isCritical) {
  const auto choose = [isCritical](const TemplateLink& usual, const TemplateLink& critical) -> const auto& {
    return isCritical && critical.IsValid() ? critical : usual;
  };
  const TemplateLink& medium = choose(data.VfxMediumPrefab, data.VfxMediumPrefabCrit);
  const TemplateLink& own = size == UnitSize::Small   ? choose(data.VfxSmallPrefab, data.VfxSmallPrefabCrit)
                            : size == UnitSize::Large ? choose(data.VfxLargePrefab, data.VfxLargePrefabCrit)
                                                      : medium;
  return own.IsValid() ? own : medium;
}

float GetScale(const VfxData& data, const Vfx::Bearer& bearer) {
  const float boss = bearer.IsBoss ? data.BossVfxScale : 1;
  switch (bearer.Size) {
    case UnitSize::Small:
      return boss * (bearer.IsTiny ? data.TinyScale : data.SmallScale);
    case UnitSize::Medium:
      return boss * data.MediumScale;
    case UnitSize::Large:
      return boss * data.LargeScale;
  }
  return boss;
}

Ref<SceneObject> GetPart(SceneObject& body, const std::string& name) {
  if (const auto part = Orvex::FindObject(body, name)) return part;
  LogWrapper::LogError("Can't find child '" + name + "' of '" + body.Name() + "' use 'ModelRoot' instead.");
  const auto model = Orvex::FindObject(body, "ModelRoot");
  return model ? model : Ref(body);
}

// For a look that nobody can give.
const AssetIdentifier& StandIn() {
  static const AssetIdentifier standIn("battlecommon", "EffectStandIn.object", BundleSource::StreamingAssets);
  return standIn;
}

VfxPool& GetPool() { return Engine::World::Current().Get<VfxPool>(); }

double Now() { return Engine::World::Current().Clock.Time(); }

}  // namespace

Ptr<Vfx> Vfx::Show(const Ptr<VfxData>& data, const Bearer& bearer, Lasts lasts, bool isCritical,
                   Comes comes) {
  if (!data || (data->CritOnly && !isCritical)) return nullptr;
  if (data->IsBlood && BloodManager::IsValid() && !BloodManager::Instance().IsBloodEnabled()) return nullptr;
  const TemplateLink& look = ChooseTemplate(*data, bearer.Size, isCritical);
  if (!look.IsValid())
    LogWrapper::LogError("Nothing says how an effect on '" + bearer.Root.Name() + "' looks.");
  if (!look.IsValid() || !AssetBundleManager::IsValid()) return nullptr;
  const auto vfx = New<Vfx>();
  vfx->_data = data;
  vfx->_root = bearer.Root;
  vfx->_bone = GetPart(bearer.Body ? *bearer.Body : bearer.Root, data->SceneObjectName);
  vfx->_scale = Vector3(1, 1, 1) * GetScale(*data, bearer);
  vfx->_blood = bearer.Blood;
  vfx->_lasts = lasts;
  vfx->_comes = comes;
  vfx->_end = Now() + LONGEST_LOAD;
  AssetBundleManager::Instance().LoadAssetAsync<SceneObject>(
      look.GetOr(StandIn()), [vfx](const Engine::Asset& loaded, const std::string& name) {
        if (!vfx->IsLoading()) return;
        auto original = loaded.As<SceneObject>();
        if (!original) {
          LogWrapper::LogError("Fail to load asset '" + name + "'.");
          original = Engine::World::Current().Get<Engine::Templates>().Find("EffectStandIn");
        }
        if (original && vfx->_root && vfx->_bone) return vfx->OnLoaded(*original);
        vfx->_state = State::Over;
      });
  return vfx;
}

SceneObject& Vfx::Make(SceneObject& original) {
  // By this name, creatures tell their effects from their own parts.
  const std::string name = "Vfx " + original.Name();
  const auto kept = _comes == Comes::Often ? GetPool().Take(name, *_root) : nullptr;
  SceneObject& made = kept ? *kept : Engine::Instantiate(original, &*_root);
  made.SetName(name);
  return made;
}

void Vfx::OnLoaded(SceneObject& original) {
  _state = State::Over;  // unless all goes well
  _object = Make(original);
  const Vector3 root = _root->LocalScale;
  _object->LocalScale = {_scale.X / root.X, _scale.Y / root.Y, _scale.Z / root.Z};
  const auto blood = _object->GetBelow<ChangeBloodColor>(Engine::Search::All);
  if (blood && _blood == BloodType::Insect)
    blood->SetBloodColor(GetConfiguration<GameSettingsConfiguration>()->BloodColorInsect);
  _object->SetActive(_isShown);
  Follow(Moment::First);
  _state = State::Playing;
  _end = Now() + MainLength();
}

void Vfx::Update() {
  if (IsOver()) return;
  if (IsLoading()) {
    if (Now() >= _end) Remove();
    return;
  }
  if (!_object || !_bone) return Remove();
  const bool isEndless = _state == State::Playing && _lasts == Lasts::UntilEnded;
  if (!isEndless && Now() >= _end) return Remove();
  if (_data->FollowSceneObject) Follow(Moment::Later);
}

void Vfx::SetShown(bool isShown) {
  _isShown = isShown;
  if (_object && _object->IsActiveSelf() != isShown) _object->SetActive(isShown);
}

void Vfx::Remove() {
  _state = State::Over;
  const Ref<SceneObject> object = std::exchange(_object, nullptr);
  if (!object) return;
  if (_comes == Comes::Often) {
    GetPool().Keep(object->Name(), *object);
  } else {
    object->GetWorld().Destroy(*object);
  }
}

void Vfx::Lead(const std::string& ending) {
  if (_state != State::Playing) {
    if (IsLoading()) Remove();
    return;
  }
  const float length = LengthOf(ending);
  const auto animator = _object ? _object->Get<Engine::Animator>() : nullptr;
  if (length <= 0 || !animator || !_object->IsActive()) return Remove();
  animator->SetTrigger(ending);
  _state = State::Ending;
  _end = Now() + length;
}

// --- Its animations

float Vfx::LengthOf(std::string_view partOfName) const {
  const auto animator = _object ? _object->Get<Engine::Animator>() : nullptr;
  if (!animator || !animator->Controller()) return 0;
  for (const auto& state : animator->Controller()->States()) {
    if (Engine::Contains(state->Name, partOfName)) return state->Length;
  }
  return 0;
}

// Of the one with "Loop" in its name, or the only one.
float Vfx::MainLength() const {
  const float loop = LengthOf("Loop"), length = loop > 0 ? loop : LengthOf("");
  return length > 0 ? length : LENGTH_WITHOUT_ANIMATION;
}

// --- Its place

void Vfx::Follow(Moment moment) {
  const VfxData& data = *_data;
  const bool isFirst = moment == Moment::First;
  const auto choose = [isFirst](bool isLocked, float own, float bones) {
    return isLocked && !isFirst ? own : bones;
  };
  const Vector3 own = _object->Position(), bone = _bone->Position();
  // An offset is along the axes of the creature, whatever its size.
  const Vector3 place = bone + _root->Rotation() * data.PositionOffset;
  _object->SetPosition({choose(data.LockPositionXaxis, own.X, place.X),
                        choose(data.LockPositionYaxis, own.Y, place.Y),
                        choose(data.LockPositionZaxis, own.Z, place.Z)});

  const Vector3 turned = _object->Rotation().Euler(), bones = _bone->Rotation().Euler() + data.RotationOffset;
  const auto turn = [isFirst](bool isIgnored, bool isLocked, float ownAngle, float angle) {
    if (isFirst) return isIgnored ? 0 : angle;
    return isIgnored || isLocked ? ownAngle : angle;
  };
  _object->SetRotation(Engine::Quaternion::FromEuler(
      turn(data.IgnoreRotationXaxis, data.LockRotationXaxis, turned.X, bones.X),
      turn(data.IgnoreRotationYaxis, data.LockRotationYaxis, turned.Y, bones.Y),
      turn(data.IgnoreRotationZaxis, data.LockRotationZaxis, turned.Z, bones.Z)));
}

}  // namespace Zal
