#include "content/made/made_content.h"

#include <set>

#include "battle/arena/arena_pictures.h"
#include "content/audio/audio_event.h"
#include "content/made/emote_sheets.h"
#include "content/made/game_name.h"
#include "content/made/item_pictures.h"
#include "content/made/shines.h"
#include "core/logging/log_wrapper.h"
#include "creatures/figure/figure.h"
#include "data/manager/data_manager.h"
#include "data/records/battles/arena_static_data.h"
#include "data/records/battles/day_night_arena.h"
#include "data/records/map/campaign_data.h"
#include "engine/assets/asset_catalogue.h"
#include "engine/assets/bundles.h"
#include "engine/core/contains.h"
#include "engine/interface/canvas.h"
#include "engine/interface/rect_transform.h"
#include "engine/interface/text.h"
#include "engine/painter/named_pictures.h"
#include "engine/painter/symbols.h"
#include "engine/rendering/mesh_builder.h"
#include "engine/rendering/mesh_renderer.h"
#include "engine/scene/template.h"

namespace Zal {
namespace {

using Engine::Asset;
using Engine::AssetType;
using Engine::New;
using Engine::Ptr;
using Engine::SceneObject;
using Engine::Templates;

// What no name says.
class Missing {
 public:
  explicit Missing(Engine::World&) {}

  void Report(const std::string& kind, const std::string& name) {
    if (!_reported.insert(kind + name).second) return;
    LogWrapper::LogWarning("Nothing defines the " + kind + " \"" + name + "\". A stand-in is shown.");
  }

 private:
  std::set<std::string> _reported;
};

// "mossback", "mossback_battle" and "mossback-2" are all of the species "mossback".
Ptr<CreatureStaticData> SpeciesIn(const std::string& name) {
  auto& species = DataManager::Instance().Data.CreatureStaticData;
  for (size_t end = name.size(); end != name.npos && end > 0; end = name.find_last_of("_-", end - 1)) {
    if (Ptr<CreatureStaticData> found = species.Find(name.substr(0, end))) return found;
  }
  return nullptr;
}

// "mossback_skin" is mossback in its skin.
FigureLook LookIn(const std::string& name) {
  return Engine::Contains(name, "_skin") ? FigureLook::Skin : FigureLook::Usual;
}

// "mossback_map" is mossback among houses.
FigureSight SightOf(const std::string& name) {
  return name.ends_with("_map") || name.ends_with("_Radar") ? FigureSight::Far : FigureSight::Near;
}

// "Creature_Fallback_Lab" stands in for a species whose looks came after this version.
bool IsOfUnknown(const std::string& name) { return name.starts_with("Creature_Fallback"); }

// --- Templates

// A crate in the world, its name on a screen.
void BuildStandIn(SceneObject& root, const std::string& name) {
  Engine::MeshBuilder builder;
  builder.AddBlock({{-0.5f, 0, -0.5f}, {0.5f, 0, -0.5f}, {0.5f, 0, 0.5f}, {-0.5f, 0, 0.5f}}, 1,
                   {0.85f, 0.5f, 0.2f, 1}, {1, 0.75f, 0.35f, 1});
  root.Add<Engine::MeshRenderer>().Mesh = builder.Build(name);
  SceneObject& label = root.AddChild("Name");
  label.Add<Engine::Text>().SetText(name);
  Engine::RectOf(label).Stretch();
}

Asset MakeTemplate(Engine::World& world, const std::string& name) {
  Templates& templates = world.Get<Templates>();
  if (templates.IsDefined(name)) return {};
  if (const Ptr<CreatureStaticData> species = SpeciesIn(name)) {
    templates.Define(name, [species, look = LookIn(name), sight = SightOf(name)](SceneObject& root) {
      AddFigure(root, *species, look, sight);
    });
    return templates.Find(name);
  }
  if (IsOfUnknown(name)) {
    templates.Define(name, [sight = SightOf(name)](SceneObject& root) {
      AddFigure(root, FigurePlan::OfUnknown(), "Unknown", sight);
    });
    return templates.Find(name);
  }
  world.Get<Missing>().Report("template", name);
  // No crate falls on a creature that something happens to.
  if (name.starts_with("Effect") && templates.IsDefined("EffectStandIn"))
    return templates.Find("EffectStandIn");
  // Not under its own name, which may yet be defined.
  const std::string standIn = name + " (missing)";
  templates.Define(standIn, [name](SceneObject& root) { BuildStandIn(root, name); });
  return templates.Find(standIn);
}

// --- Pictures

// The last one whom the player meets there.
Ptr<CreatureStaticData> OpponentIn(const CampaignMissionData& mission) {
  const auto battle = mission.BattleData.GetNoWarning();
  const auto team = battle ? battle->GetTeam() : std::vector<Ptr<IBattleCreatureData>>();
  return team.empty() ? nullptr : team.back()->GetCreatureStaticData();
}

// "colour_4e9f3d" is a plain surface.
Ptr<Engine::Sprite> FindColour(const std::string& name) {
  constexpr std::string_view WORD = "colour_";
  constexpr int SIDE = 4;
  if (!name.starts_with(WORD)) return nullptr;
  const auto code = static_cast<uint32_t>(std::strtoul(name.c_str() + WORD.size(), nullptr, 16));
  const auto surface = New<Engine::Texture>(name, SIDE, SIDE);
  for (int i = 0; i < SIDE * SIDE; i++)
    for (const uint32_t byte : {code >> 16, code >> 8, code, 255u}) surface->Pixels.push_back(uint8_t(byte));
  return New<Engine::Sprite>(name, surface, Engine::Rectangle{0, 0, SIDE, SIDE});
}

// What lies behind the offers of the guide: five lands, in the shape of their cards.
Ptr<Engine::Sprite> FindOfferGround(Engine::World& world, const std::string& name) {
  constexpr std::string_view WORD = "gg_offer_background_";
  constexpr const char* LANDS[] = {"Battle_CloverPaddock", "Battle_ReedBasin", "Battle_WindmillHill",
                                   "Battle_FrostOrchard", "Battle_GlassCanyon"};
  const size_t place = name.starts_with(WORD) ? size_t(std::atoi(name.c_str() + WORD.size())) : 0;
  if (place < 1 || place > std::size(LANDS)) return nullptr;
  const auto land = world.Get<ArenaPictures>().Of(LANDS[place - 1]);
  Engine::Rectangle piece = land->Piece;
  constexpr float WIDTH = 0.6f;  // of its height
  piece.X += piece.Width * (1 - WIDTH) / 2;
  piece.Width *= WIDTH;
  return New<Engine::Sprite>(name, land->Texture, piece);
}

// Of an arena or a chapter, the land in which it fights; of a mission, the head of an opponent; of a species, its head.
// None for what is painted as a symbol, which goes by the picture's name.
Ptr<Engine::Sprite> FindPicture(Engine::World& world, const std::string& name) {
  if (const auto colour = FindColour(name)) return colour;
  if (const auto ground = FindOfferGround(world, name)) return ground;
  if (const auto arena = DataManager::Instance().Data.ArenaStaticData.Find(name))
    return world.Get<ArenaPictures>().Of(arena->ArenaSceneName);
  for (const Ptr<DayNightArena>& arena : {Ptr<DayNightArena>(DataManager::Instance().GetBrawlArenaData()),
                                          Ptr<DayNightArena>(DataManager::Instance().GetRaidArenaData())}) {
    if (arena && arena->ArenaIcon.Guid == name + ".png")
      return world.Get<ArenaPictures>().Of(arena->GetArenaSceneName());
  }
  if (const auto shine = MakeShine(name)) return shine;
  if (const auto chapter = DataManager::Instance().Data.CampaignChapterData.Find(name))
    return world.Get<ArenaPictures>().Of(chapter->ArenaSceneName);
  if (const auto emote = world.Get<EmoteSheets>().Of(name)) return emote;
  const auto mission = DataManager::Instance().Data.CampaignMissionData.Find(name);
  if (const auto opponent = mission ? OpponentIn(*mission) : nullptr)
    return world.Get<Portraits>().Of(*opponent, FigureLook::Usual);
  if (!Engine::SymbolFor(name).Name.empty()) return nullptr;
  if (const Ptr<CreatureStaticData> species = SpeciesIn(name))
    return world.Get<Portraits>().Of(*species, LookIn(name));
  if (const auto known = world.Get<ItemPictures>().Of(name)) return known;
  const bool isRecord = DataManager::Instance().GetNameFor(name) != "na";
  if (!isRecord) world.Get<Missing>().Report("picture", name);
  return nullptr;
}

// --- Everything else

Ptr<AudioEvent> MakeSound(Engine::World& world, const std::string& name) {
  const auto sound = New<SimpleAudioEvent>();
  sound->Clip = world.Get<Engine::AssetCatalogue>().Make<Engine::AudioClip>(name);
  return sound;
}

// All that code has defined under a name.
Ptr<AssetsDatabaseAsset> ListAssets(Engine::World& world) {
  const auto list = New<AssetsDatabaseAsset>();
  for (const std::string& name : world.Get<Templates>().Names()) {
    AssetProperties properties;
    properties.Path = name + ".object";
    properties.Id = name;
    properties.BundleId = "global";
    list->AssetsGUIDs.push_back(name);
    list->AssetsProperties.push_back(std::move(properties));
  }
  list->ScenesNames = world.Scenes.Names();
  for (const std::string& name : list->ScenesNames) {
    list->ScenesBundleName.push_back("scene_" + Orvex::ToLower(name));
  }
  return list;
}

Asset Make(Engine::World& world, const std::string& name, const AssetType& type) {
  if (type.Id() == typeid(SceneObject)) return MakeTemplate(world, name);
  if (type.Id() == typeid(Engine::Sprite)) return FindPicture(world, name);
  if (type.Id() == typeid(Engine::Texture)) {
    const Ptr<Engine::Sprite> picture = FindPicture(world, name);
    return picture ? picture->Texture : nullptr;
  }
  if (type.Id() == typeid(AudioEvent)) return MakeSound(world, name);
  if (type.Id() == typeid(AssetsDatabaseAsset)) return ListAssets(world);
  return {};
}

}  // namespace

void AddMadeContent(Engine::World& world) {
  world.Get<Engine::Bundles>().MakesMissingFiles = true;
  world.Get<Engine::AssetCatalogue>().AddMaker(
      [&world](const std::string& name, const AssetType& type) { return Make(world, name, type); });
  world.Get<Engine::NamedPictures>().Find = [&world](const std::string& name) {
    if (name == GameName::NAME) return world.Get<GameName>().Picture();
    return world.Get<ItemPictures>().Of(name);
  };
  world.Scenes.BuildMissing = [&world](Engine::Scene& scene) {
    world.Get<Missing>().Report("scene", scene.Name());
    SceneObject& root = scene.AddRoot(scene.Name());
    root.Add<Engine::Canvas>();
    BuildStandIn(root, scene.Name());
  };
}

}  // namespace Zal
