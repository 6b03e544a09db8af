// The laboratory in which the creature of the sheet stands, in the skin that it wears. One that the player doesn't own
// yet is a hologram. It reacts to what happens on the sheet.
#pragma once
#include "content/audio/play_level_music.h"
#include "creatures/sheet/lab/creature_turntable.h"
#include "creatures/sheet/lab/dna_conversion_flow.h"
#include "creatures/sheet/lab/evolve_flow.h"
#include "creatures/sheet/lab/lab_camera.h"
#include "creatures/sheet/lab/lab_creature_animator.h"
#include "creatures/sheet/lab/lab_sound_controller.h"
#include "creatures/sheet/lab/unlock_flow.h"
#include "data/records/creatures/creature_static_data.h"
#include "engine/rendering/mesh_renderer.h"
#include "engine/rendering/render_settings.h"
#include "fx/effects/generic_vfx_component.h"

namespace Zal {

class LabAmbience : public PlayAmbience {
 public:
  void ArrangeTemplate() override { Sound = MakeMusic("Sfx_Laboratory_Hum"); }
};

class CharacterSheetSceneController : public Engine::Component {
 public:
  void Describe(Fields& fields) override;

  // The player touches the creature.
  void TapInteractionTrigger();

 private:
  void OnEnabled() override;
  void OnDisabled() override;

  void ShowSpecies();
  void LoadCamera();
  void LoadPod();
  // What the creature is tied to, and then the creature.
  void LoadStand();
  void LoadCreature();
  // Whatever was tried on last is shown.
  void ChangeSkin(const std::string& skinId);
  // Or several, with commas between them.
  void ShowEffect(const std::string& names);
  Engine::Routine Dress(Engine::Ref<Engine::SceneObject> original);
  void OnCreatureLoaded(Engine::SceneObject& original);
  void HideIfAway();
  Engine::SceneObject& AddModel(Engine::SceneObject& original);
  void AddHologram(Engine::SceneObject& original);
  // The loading screen stays until the creature stands there, or can't be loaded.
  Engine::Routine Reveal();

  Engine::Ref<LabCamera> _camera;
  Engine::Ref<CreatureTurntable> _turntable;
  Engine::Ref<Engine::MeshRenderer> _room, _pedestal;
  Engine::Ref<EvolveFlow> _evolveFlow;
  Engine::Ref<UnlockFlow> _unlockFlow;
  Engine::Ref<DnaConversionFlow> _conversionFlow;
  Engine::Ref<LabSoundController> _sounds;
  Engine::Ref<GenericVfxFromAnimComponent> _effects;
  Engine::Ref<LabAmbience> _ambience;

  Ptr<CreatureStaticData> _creatureData;
  std::string _skinId;
  Engine::Ref<Engine::SceneObject> _stand;  // turns with the turntable
  Engine::Ref<Engine::SceneObject> _dinoNormal, _dinoHolo;
  Engine::Ref<LabCreatureAnimator> _creatureAnimator, _creatureHoloAnimator;
  Engine::RenderSettings _settingsBefore;
};

}  // namespace Zal
