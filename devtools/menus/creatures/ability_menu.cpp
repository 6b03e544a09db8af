#include "devtools/menus/creatures/ability_menu.h"

#include <algorithm>
#include <array>

#include "core/util/localize.h"
#include "creatures/abilities/ability_description_panel_controller.h"
#include "data/manager/data_manager.h"
#include "data/records/abilities/ability_static_data.h"
#include "data/records/battles/reactive_passive_static_data.h"
#include "devtools/framework/debug_factory.h"
#include "devtools/framework/record_options.h"
#include "devtools/menus/creatures/ability_texts.h"
#include "devtools/menus/creatures/creature_report.h"
#include "devtools/menus/creatures/each_language.h"
#include "devtools/menus/creatures/exported_files.h"
#include "engine/scene/template.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

namespace {

using Threshold = ThresholdAbilityItem;

const std::string FOLDER = "GeneratedAbilityDescriptions";

enum class Listed { All, Active, Reactive };
enum class ListedBy { Name, AssetName, Guid };
enum class Context { Normal, SwapIn, Response, OnOpponentEscape };
enum class Item { Normal, Revenge, Threshold };

constexpr std::array THRESHOLDS = {
    Threshold::ThresholdHealthValue::SeventyFive, Threshold::ThresholdHealthValue::SixtySix,
    Threshold::ThresholdHealthValue::Fifty, Threshold::ThresholdHealthValue::ThirtyThree,
    Threshold::ThresholdHealthValue::TwentyFive};

struct AbilityMenu {
  Listed Kinds{};
  ListedBy Names{};
  std::string Ability, SecondAbility;  // their GUIDs
  Zal::Context Context{};
  Zal::Item Item{};
  bool IsLowerThreshold = false;
  size_t Threshold = 0;
  int64_t Attack = 0, Health = 0;
  bool IsFullDisplay = false;

  std::optional<DeviceLanguage> Language;  // in which files are saved; none for all
  bool IsJson = false;
  std::string Creature;
};

template <class Value>
void Choose(DebugMenu& menu, const std::string& label, const std::vector<std::string>& names, Value& value) {
  menu.Choice(label, names, size_t(value), [&value](size_t place) { value = Value(place); });
}

// --- One ability

std::string ChosenName(const std::string& name, const std::string& assetName, const std::string& guid,
                       ListedBy by) {
  return by == ListedBy::Name ? name : by == ListedBy::AssetName ? assetName : guid;
}

std::vector<DebugOption> Abilities(Listed kinds, ListedBy names) {
  std::vector<DebugOption> options;
  auto& data = DataManager::Instance().Data;
  if (kinds != Listed::Reactive) {
    for (const auto& [guid, ability] : data.AbilityStaticData.Dictionary())
      options.push_back({ChosenName(Localize(ability->Name), ability->DebugName, guid, names), guid});
  }
  if (kinds != Listed::Active) {
    for (const auto& [guid, reactive] : data.ReactivePassiveStaticData.Dictionary())
      options.push_back({ChosenName(reactive->DebugName, reactive->DebugName, guid, names), guid});
  }
  return options;
}

void ChooseAbility(DebugMenu& menu, const std::string& label, const AbilityMenu& chosen, std::string& guid) {
  const auto options = [kinds = chosen.Kinds, names = chosen.Names] { return Abilities(kinds, names); };
  const std::string name = guid.empty() ? "" : NameOfOption(Abilities(Listed::All, chosen.Names), guid);
  menu.Choice(label, name, options, [&guid](const std::string& other) { guid = other; });
}

Ptr<ReactivePassiveStaticData> ReactiveOf(const AbilityMenu& chosen) {
  return DataLink<ReactivePassiveStaticData>(chosen.Ability).GetNoWarning();
}

// With a second ability, it stands for one of two.
Ptr<AbilityItem> ItemOf(const AbilityMenu& chosen) {
  const DataLink<AbilityStaticData> other(chosen.SecondAbility);
  auto item = New<AbilityItem>();
  if (!chosen.SecondAbility.empty() && chosen.Item == Item::Revenge) {
    const auto revenge = New<RevengeAbilityItem>();
    revenge->RevengeAbility = other;
    item = revenge;
  } else if (!chosen.SecondAbility.empty() && chosen.Item == Item::Threshold) {
    const auto threshold = New<Threshold>();
    threshold->OverrideThresholdAbility = other;
    threshold->ThresholdCondition = chosen.IsLowerThreshold ? Threshold::ThresholdHealthCondition::Lower
                                                            : Threshold::ThresholdHealthCondition::Higher;
    threshold->ThresholdValue = THRESHOLDS.at(chosen.Threshold);
    item = threshold;
  }
  item->Ability = DataLink<AbilityStaticData>(chosen.Ability);
  return item;
}

// None before an ability is chosen.
Ptr<AbilityModel> ModelOf(const AbilityMenu& chosen) {
  const auto reactive = ReactiveOf(chosen);
  const auto model =
      reactive ? New<AbilityModel>(reactive->Ability, reactive) : New<AbilityModel>(ItemOf(chosen));
  if (!model->GetAbility()) return nullptr;
  if (!reactive) {
    model->IsSwapIn = chosen.Context == Context::SwapIn;
    model->IsCounterAttack = chosen.Context == Context::Response;
    model->IsOnEscape = chosen.Context == Context::OnOpponentEscape;
    model->Passive = AbilityTexts::SampleOf(model->IsCounterAttack ? PassiveReaction::CounterAttack
                                            : model->IsOnEscape    ? PassiveReaction::OnOpponentEscape
                                                                   : PassiveReaction::None);
  }
  model->Attack = float(chosen.Attack);
  model->Health = float(chosen.Health);
  AbilityTexts::Describe(*model);
  return model;
}

void ListConditions(DebugMenu& menu, AbilityMenu& chosen) {
  Choose(menu, "Context", {"Normal", "Swap in", "Response", "Opponent's escape"}, chosen.Context);
  Choose(menu, "Kind", {"Normal", "Revenge", "Threshold"}, chosen.Item);
  if (chosen.Item != Item::Normal) ChooseAbility(menu, "Second ability", chosen, chosen.SecondAbility);
  if (chosen.Item != Item::Threshold) return;
  Choose(menu, "Threshold", {"75%", "66%", "50%", "33%", "25%"}, chosen.Threshold);
  menu.Switch("Below the threshold", chosen.IsLowerThreshold,
              [&chosen](bool isOn) { chosen.IsLowerThreshold = isOn; });
}

template <class Panel>
void ShowPanel(Engine::SceneObject& room, const Ptr<AbilityModel>& model) {
  Panel& panel = Engine::Instantiate(Engine::Template<Panel>(), &room);
  PutPart(panel.Owner(), {0, 0}, Engine::RectOf(panel).Size());
  panel.Owner().LocalScale = Engine::Vector3(1, 1, 1) * 0.88f;
  panel.Init(std::vector{model});
}

void ShowDescription(DebugMenu& menu, const AbilityMenu& chosen, const Ptr<AbilityModel>& model) {
  constexpr float PANEL_HEIGHT = 680, TEXT_HEIGHT = 300;
  const std::string text = AbilityTexts::TextOf(*model);
  const std::string key = text + std::to_string(int(chosen.Context)) + (chosen.IsFullDisplay ? "+" : "");
  if (chosen.IsFullDisplay) {
    return menu.Room(key, PANEL_HEIGHT, [model](Engine::SceneObject& room) {
      if (model->IsPassive()) {
        ShowPanel<PassiveDescriptionPanelController>(room, model);
      } else {
        ShowPanel<ActiveDescriptionPanelController>(room, model);
      }
    });
  }
  menu.Room(key, TEXT_HEIGHT, [text](Engine::SceneObject& room) {
    auto& shown = room.AddChild("Description").Add<Engine::Text>();
    PutPart(shown.Owner(), {0, 0}, {DebugRow::WIDTH - 20, TEXT_HEIGHT});
    shown.SetText(text);
  });
}

// --- Files

// In the chosen languages. write answers nothing, and is called once for each.
void Export(const AbilityMenu& chosen, const std::string& folder, std::function<void()> write) {
  const std::vector<DeviceLanguage> languages =
      chosen.Language ? std::vector{*chosen.Language} : EachLanguage::All();
  DebugMenuPage& page = DebugFactory::Instance().Page();
  const auto done = std::make_shared<size_t>(0);
  const auto writeAndTell = [write = std::move(write), done, folder, count = languages.size()] {
    write();
    const std::string progress = std::to_string(++*done * 100 / count) + "%";
    DebugFactory::Tell(*done == count ? "Saved in " + ExportedFiles::PathOf(folder) : progress);
  };
  page.Tell("0%");
  if (!EachLanguage::Run(languages, writeAndTell)) page.Tell("Wait: other files are being saved");
}

std::string FolderOfLanguage() { return "/" + std::string(NameOf(EachLanguage::Present())); }

void ExportAbility(const AbilityMenu& chosen) {
  const std::string folder = FOLDER + "/ByAbility";
  const std::string name = NameOfOption(Abilities(Listed::All, ListedBy::Name), chosen.Ability);
  Export(chosen, folder, [chosen, folder, name] {
    const std::string text = AbilityTexts::TextOf(*ModelOf(chosen));
    ExportedFiles::Write(folder + FolderOfLanguage(), name + ".txt", AbilityTexts::PlainTextOf(text));
  });
}

void ExportCreatures(const AbilityMenu& chosen, const std::vector<std::string>& guids) {
  const std::string folder = FOLDER + (chosen.IsJson ? "/ByCreature/json" : "/ByCreature/text");
  Export(chosen, folder, [isJson = chosen.IsJson, guids, folder] {
    for (const std::string& guid : guids) {
      const auto species = DataLink<CreatureStaticData>(guid).GetNoWarning();
      if (!species) continue;
      const CreatureReport report(*species);
      ExportedFiles::Write(folder + FolderOfLanguage(), species->DevName + (isJson ? ".json" : ".txt"),
                           isJson ? report.Json() : report.Text());
    }
  });
}

std::vector<DebugOption> AllCreatures() { return CreatureOptions(); }

void ChooseLanguage(DebugMenu& menu, AbilityMenu& chosen) {
  const std::vector<DeviceLanguage> languages = EachLanguage::All();
  std::vector<std::string> names = {"All Languages"};
  for (const DeviceLanguage language : languages) names.emplace_back(NameOf(language));
  const auto shown = chosen.Language ? std::ranges::find(languages, *chosen.Language) : languages.end();
  const size_t place = shown == languages.end() ? 0 : size_t(shown - languages.begin()) + 1;
  menu.Choice("Language", names, place, [&chosen, languages](size_t wanted) {
    chosen.Language = wanted == 0 ? std::nullopt : std::optional(languages.at(wanted - 1));
  });
}

void ListFiles(DebugMenu& menu, AbilityMenu& chosen) {
  menu.Heading("All abilities of a creature");
  if (chosen.Creature.empty()) chosen.Creature = AllCreatures().front().Key;
  menu.Choice("Creature", NameOfOption(AllCreatures(), chosen.Creature), &AllCreatures,
              [&chosen](const std::string& guid) { chosen.Creature = guid; });
  menu.Switch("As JSON", chosen.IsJson, [&chosen](bool isOn) { chosen.IsJson = isOn; });
  menu.Buttons({{"Save creature", [chosen] { ExportCreatures(chosen, {chosen.Creature}); }},
                {"Save all creatures", [chosen] {
                   std::vector<std::string> guids;
                   for (const DebugOption& option : AllCreatures()) guids.push_back(option.Key);
                   ExportCreatures(chosen, guids);
                 }}});
  ChooseLanguage(menu, chosen);
  menu.Value("Folder", ExportedFiles::LinesOf(FOLDER));
}

}  // namespace

void ShowAbilityMenu(DebugMenu& menu) {
  AbilityMenu& chosen = menu.Keep<AbilityMenu>();
  if (chosen.Ability.empty()) chosen.Ability = Abilities(Listed::Active, ListedBy::Name).front().Key;
  Choose(menu, "Abilities", {"All", "Active", "Reactive"}, chosen.Kinds);
  Choose(menu, "Listed by", {"Name", "Asset's name", "GUID"}, chosen.Names);
  ChooseAbility(menu, "Ability", chosen, chosen.Ability);
  if (!ReactiveOf(chosen)) ListConditions(menu, chosen);
  menu.Number("Attack", chosen.Attack, [&chosen](int64_t attack) { chosen.Attack = attack; }, {-100, 100});
  menu.Number("Health", chosen.Health, [&chosen](int64_t health) { chosen.Health = health; }, {-100, 100});
  menu.Switch("As on the sheet", chosen.IsFullDisplay, [&chosen](bool isOn) { chosen.IsFullDisplay = isOn; });
  if (const auto model = ModelOf(chosen)) {
    ShowDescription(menu, chosen, model);
    menu.Button("Save description", [chosen] { ExportAbility(chosen); });
  }
  ListFiles(menu, chosen);
}

}  // namespace Zal
