/*
 * Helpers without state of their own for searching and changing trees of scene objects, for flags
 * packed into a number, for stepping through enumerations, and for cutting texts. The searches
 * return the first match, or null when there is none.
 */
#include "core/util/util.h"

#include "core/util/layers.h"
#include "engine/core/log.h"

namespace Zal {

using Engine::SceneObject;

// Looks at direct children only, in their order.
Engine::Ref<SceneObject> Util::GetChildFrom(const SceneObject& root, std::string_view childName) {
  for (SceneObject* child : root.Children()) {
    if (child->Name() == childName) return child;
  }
  return nullptr;
}

Engine::Ref<SceneObject> Util::FindChildWithTag(const SceneObject& root, std::string_view tag) {
  for (SceneObject* child : root.Children()) {
    if (child->Tag == tag) return child;
  }
  return nullptr;
}

// Goes deep first: a match far below the first child wins over the second child itself. The root's
// own name isn't compared.
Engine::Ref<SceneObject> Util::FindChildByNameRecursively(const SceneObject& root, std::string_view name) {
  // Otherwise an object without a name would match.
  if (name.empty()) return nullptr;
  for (SceneObject* child : root.Children()) {
    if (child->Name() == name) return child;
    if (const Object deeper = FindChildByNameRecursively(*child, name)) return deeper;
  }
  return nullptr;
}

// As above, the roots' own names aren't compared; GetFirstSceneObjectByName does compare them.
Engine::Ref<SceneObject> Util::FindChildByNameRecursively(const Roots& roots, std::string_view name) {
  for (const SceneObject* root : roots) {
    if (const Object found = FindChildByNameRecursively(*root, name)) return found;
  }
  return nullptr;
}

Engine::Ref<SceneObject> Util::GetFirstSceneObjectByName(const Roots& roots, std::string_view name) {
  for (SceneObject* root : roots) {
    if (root->Name() == name) return root;
    if (SceneObject* below = root->FindChild(name)) return below;
  }
  return nullptr;
}

std::string Util::GetFullPath(const Object& object) { return object ? object->Path() : "Null"; }

// Begins with a slash, and is empty for a missing object, where GetFullPath says "Null".
std::string Util::GetPath(const Object& element) { return element ? "/" + element->Path() : ""; }

void Util::ChangeLayerRecursively(SceneObject& object, std::string_view layerName) {
  const auto layer = Layers::Find(layerName);
  if (!layer) {
    Engine::LogMistake("ZAL", "There is no layer " + std::string(layerName) + " for " + object.Path() + ".");
    return;
  }
  // A lambda can't name itself, so it is handed itself to go down the tree; the written return
  // type lets it be called before its body is complete.
  const auto change = [layer](const auto& self, SceneObject& changed) -> void {
    changed.Layer = *layer;
    for (SceneObject* child : changed.Children()) self(self, *child);
  };
  change(change, object);
}

void Util::writeUInt32FlagAt(uint32_t& container, bool flag, int32_t at) {
  // Shifting by 32 or more is undefined, so places wrap around: 33 means bit 1.
  const uint32_t bit = 1u << (at & 31);
  container = flag ? container | bit : container & ~bit;
}

bool Util::readUInt32FlagAt(uint32_t container, int32_t at) { return container >> (at & 31) & 1; }

// Goes round: with 1, 5 and 9, 5 leads to 9 and 9 to 1. A value that isn't listed, such as 7, also
// leads to the first.
int64_t Util::NextOf(std::span<const Engine::EnumerationName> names, int64_t value) {
  for (size_t i = 0; i + 1 < names.size(); i++) {
    if (names[i].Number == value) return names[i + 1].Number;
  }
  return names.empty() ? value : names.front().Number;
}

std::string Util::Chop(std::string_view text, int32_t index, Find searchDirection, Keep partToKeep) {
  const auto length = static_cast<int32_t>(text.size());
  if (searchDirection == Find::FromRight) index = length - index;
  // Also reached from the right when the index is larger than the text: 5 in a text of 3 gives -2,
  // and the text stays whole.
  if (index < 0) return std::string(text);
  const bool isInclusive = partToKeep == Keep::LeftInclusive || partToKeep == Keep::RightInclusive;
  const bool keepsLeft = partToKeep == Keep::LeftInclusive || partToKeep == Keep::LeftExclusive;
  // The cut moves behind the character when the left part includes it or the right part leaves it
  // out. "a/b" at 1 gives "a/" or "a" for the left, "/b" or "b" for the right. The wider type
  // keeps the largest index from overflowing.
  const int64_t cut = int64_t(index) + (keepsLeft == isInclusive);
  if (cut > length) throw Engine::RangeError("The text ends before the place where it is to be cut.");
  return std::string(keepsLeft ? text.substr(0, cut) : text.substr(cut));
}

std::string Util::Chop(std::string_view text, char chop, Find searchDirection, Keep partToKeep) {
  const size_t place = searchDirection == Find::FromLeft ? text.find(chop) : text.rfind(chop);
  return place == text.npos ? std::string(text)
                            : Chop(text, static_cast<int32_t>(place), Find::FromLeft, partToKeep);
}

int64_t Util::FormatTimeEpoch(Orvex::DateTime date) {
  // Whole seconds; the division drops what is left of one.
  return (date - EpochToDateTime(0)).Ticks / Orvex::TimeSpan::TICKS_PER_SECOND;
}

}  // namespace Zal
