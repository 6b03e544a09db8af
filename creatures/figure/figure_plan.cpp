#include "creatures/figure/figure_plan.h"

#include "base/values/text.h"
#include "data/records/creatures/character_sheet_static_data.h"
#include "data/records/creatures/family_static_data.h"
#include "data/records/creatures/size.h"
#include "engine/core/contains.h"

namespace Zal {

namespace {

using Engine::Colour;
using Engine::Hex;

struct BodyWord {
  std::string_view Word;
  bool FigurePlan::* Feature;
};
// In families' and species' names alike.
constexpr BodyWord BODY_WORDS[] = {
    {"horn", &FigurePlan::HasHorns},   {"ram", &FigurePlan::HasHorns},    {"first", &FigurePlan::HasHorns},
    {"oryx", &FigurePlan::HasHorns},   {"tusk", &FigurePlan::HasTusks},   {"boar", &FigurePlan::HasTusks},
    {"quill", &FigurePlan::HasQuills}, {"briar", &FigurePlan::HasQuills}, {"bramble", &FigurePlan::HasQuills},
    {"fin", &FigurePlan::HasFins},     {"skim", &FigurePlan::HasFins},    {"puddle", &FigurePlan::HasFins},
    {"surge", &FigurePlan::HasFins},   {"hopper", &FigurePlan::HasEars},  {"veil", &FigurePlan::HasEars},
    {"lurk", &FigurePlan::HasEars},    {"glim", &FigurePlan::HasEars},    {"shale", &FigurePlan::HasPlates},
    {"anvil", &FigurePlan::HasPlates}, {"kiln", &FigurePlan::HasPlates},  {"rime", &FigurePlan::HasPlates},
    {"moss", &FigurePlan::HasMoss},    {"verdan", &FigurePlan::HasMoss},  {"fen", &FigurePlan::HasMoss},
    {"root", &FigurePlan::HasMoss},    {"jaw", &FigurePlan::HasJaw},      {"maw", &FigurePlan::HasJaw},
    {"fang", &FigurePlan::HasJaw},     {"claw", &FigurePlan::HasJaw},     {"hopper", &FigurePlan::HasFur},
    {"coat", &FigurePlan::HasFur},     {"boar", &FigurePlan::HasFur},     {"ram", &FigurePlan::HasFur},
    {"first", &FigurePlan::HasFur},    {"glim", &FigurePlan::Glows},      {"ember", &FigurePlan::Glows},
    {"auro", &FigurePlan::Glows},
};

struct ColourWord {
  std::string_view Word;
  Colour Back, Accent;
};
const ColourWord COLOUR_WORDS[] = {
    {"moss", Hex(0x6E9A4A), Hex(0xB6DB6A)},   {"verdan", Hex(0x3FA35A), Hex(0xF0D75B)},
    {"briar", Hex(0x8A6B4F), Hex(0xE9839B)},  {"bramble", Hex(0x7A5A48), Hex(0x9E4F8A)},
    {"root", Hex(0x94673F), Hex(0x6BAF4B)},   {"fen", Hex(0x5E7F6B), Hex(0xD8C77A)},
    {"ember", Hex(0xD9552F), Hex(0xFFC148)},  {"kiln", Hex(0xC46A45), Hex(0xF6DFAE)},
    {"noon", Hex(0xF0B93A), Hex(0xFFF3C4)},   {"auro", Hex(0xF3E9CF), Hex(0x67D5C6)},
    {"first", Hex(0xE6DDC8), Hex(0x8FB7E8)},  {"silt", Hex(0xC9AE7C), Hex(0x58B7B0)},
    {"puddle", Hex(0x3E9E9A), Hex(0xF4E27A)}, {"surge", Hex(0x2C68B0), Hex(0x7CE3EF)},
    {"shale", Hex(0x6C7C92), Hex(0xE08A4E)},  {"anvil", Hex(0x4C5566), Hex(0xF08A3C)},
    {"storm", Hex(0x3F4F86), Hex(0xF7E45C)},  {"volt", Hex(0xE8C934), Hex(0x4A5BC4)},
    {"zephyr", Hex(0x6FB7DF), Hex(0xFDFDFD)}, {"rime", Hex(0xC3E2F2), Hex(0x5E8FD0)},
    {"mist", Hex(0xA9B8C9), Hex(0xE9F2F7)},   {"dusk", Hex(0x6D5AA6), Hex(0xF3A65E)},
    {"gloam", Hex(0x59418F), Hex(0xE07BD0)},  {"glim", Hex(0xE58BB2), Hex(0xFFF0A3)},
    {"eclips", Hex(0x2F2C47), Hex(0xFFC861)},
};

struct FamilyWord {
  std::string_view Word;
  Zal::Posture Posture;
  float Bulk;
};
constexpr FamilyWord FAMILY_WORDS[] = {{"hopper", Posture::Stands, 0.8f}, {"jaw", Posture::Stands, 1},
                                       {"zephyr", Posture::Flies, 0.8f},  {"fin", Posture::Crawls, 0.85f},
                                       {"tusk", Posture::Walks, 1.25f},   {"moss", Posture::Walks, 1.3f},
                                       {"quill", Posture::Walks, 1},      {"first", Posture::Walks, 0.85f}};

// The same for a name each time, from 0 to 1.
float ChanceOf(const std::string& name, int turn) {
  uint32_t hash = 2166136261u + turn * 977u;
  for (const char letter : name) hash = (hash ^ static_cast<unsigned char>(letter)) * 16777619u;
  return float(hash >> 8 & 0xFFFF) / 0xFFFF;
}

Colour FromHue(float turn) {
  const auto part = [turn](float offset) {
    return 0.35f + 0.45f * Engine::Clamp01(std::abs(std::fmod(turn * 6 + offset, 6.0f) - 3) - 1);
  };
  return {part(0), part(4), part(2), 1};
}

FigurePlan MakePlan(const std::string& family, const std::string& name, const std::string& size) {
  FigurePlan plan;
  plan.Posture = static_cast<Zal::Posture>(int(ChanceOf(family, 0) * 3.99f));
  for (const FamilyWord& known : FAMILY_WORDS) {
    if (Engine::Contains(family, known.Word)) {
      plan.Posture = known.Posture;
      plan.Bulk = known.Bulk;
    }
  }
  for (const BodyWord& known : BODY_WORDS)
    plan.*known.Feature |= Engine::Contains(family + " " + name, known.Word);

  plan.Back = FromHue(ChanceOf(name, 1));
  plan.Accent = FromHue(ChanceOf(name, 2));
  plan.Belly = Lerp(plan.Back, {1, 0.96f, 0.88f, 1}, 0.55f);
  // Of two words in a name, the first colours the back and the second the belly.
  std::map<size_t, const ColourWord*> found;
  for (const ColourWord& known : COLOUR_WORDS) {
    if (const size_t place = name.find(known.Word); place != name.npos) found[place] = &known;
  }
  if (!found.empty()) {
    plan.Back = found.begin()->second->Back;
    plan.Accent = found.begin()->second->Accent;
    plan.Belly = Lerp(plan.Back, {1, 0.96f, 0.88f, 1}, 0.55f);
  }
  if (found.size() > 1) plan.Belly = plan.Accent = found.rbegin()->second->Back;
  plan.Size = (size == "Small" ? 0.72f : size == "Large" ? 1.35f : 1) * (0.94f + 0.12f * ChanceOf(name, 3));
  plan.Bulk *= 0.9f + 0.2f * ChanceOf(name, 4);
  return plan;
}

}  // namespace

FigurePlan FigurePlan::OfMascot() {
  FigurePlan plan = MakePlan("hoppers", "quibbit", "Small");
  plan.Back = Hex(0xF59A3E), plan.Belly = Hex(0xFFEFD2), plan.Accent = Hex(0x2E9C95);
  plan.IsRanger = true;
  return plan;
}

FigurePlan FigurePlan::OfUnknown() {
  FigurePlan plan;
  plan.Back = Hex(0x626A78), plan.Belly = Hex(0x4A515E), plan.Accent = Hex(0x565E6C);
  plan.HasEyes = false;
  return plan;
}

FigurePlan FigurePlan::Of(const CreatureStaticData& species, FigureLook look) {
  const auto sheet = species.CharacterSheetData.GetNoWarning();
  if (!sheet || !sheet->CharacterSheetTemplate.GetNoWarning()) return OfUnknown();
  FigurePlan plan = MakePlan(Orvex::ToLower(species.Family()->DevName), Orvex::ToLower(species.DevName),
                             species.Size()->DevName);
  if (look == FigureLook::Skin) {
    const auto turn = [](const Colour& colour) { return Colour{colour.B, colour.R, colour.G, 1}; };
    plan.Back = turn(plan.Back);
    plan.Belly = turn(plan.Belly);
    plan.Accent = turn(turn(plan.Accent));
  }
  return plan;
}

}  // namespace Zal
