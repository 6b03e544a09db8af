#include "engine/interface/part_role.h"

#include <algorithm>

#include "engine/core/name_words.h"
#include "engine/interface/button.h"
#include "engine/interface/image.h"
#include "engine/interface/raw_image.h"
#include "engine/interface/scroll_view.h"
#include "engine/interface/slider.h"
#include "engine/interface/text.h"
#include "engine/interface/toggle.h"

namespace Engine {

namespace {

PartRole RoleOfText(const std::string& name) {
  if (HasWord(name, {"title", "header", "heading"})) return PartRole::Title;
  if (HasWord(name, {"body", "description", "detail", "details", "message"})) return PartRole::Text;
  const bool counts = HasWord(name, {"amount", "cash",  "coins", "cost",  "count",  "counter",  "dna",
                                     "gems",   "hp",    "level", "lvl",   "price",  "progress", "rank",
                                     "ratio",  "score", "time",  "timer", "tokens", "trophies"});
  return counts ? PartRole::Counter : PartRole::Text;
}

// Most images are pictures; some lie behind what they belong to.
PartRole RoleOfImage(const SceneObject& part) {
  // So do the face of a button and the filling of a bar.
  const bool isBehind = HasWord(
      part.Name(), {"background", "backlight", "bg",       "border", "btn",       "button",  "divider",
                    "fill",       "filler",    "frame",    "glow",   "highlight", "mask",    "outline",
                    "overlay",    "plate",     "selected", "shadow", "stroke",    "vignette"});
  if (isBehind) return PartRole::Backdrop;
  return part.Get<Image>() && part.Get<Image>()->Type == ImageType::Filled ? PartRole::Gauge
                                                                           : PartRole::Picture;
}

}  // namespace

PartRole RoleOf(const SceneObject& part) {
  const std::string& name = part.Name();
  if (part.Get<Text>()) return RoleOfText(name);
  if (part.Get<Slider>()) {
    const bool isMoved =
        HasWord(name, {"brightness", "music", "quantity", "sensitivity", "sound", "speed", "volume"});
    return isMoved ? PartRole::Choice : PartRole::Gauge;
  }
  if (part.Get<Toggle>()) return HasWord(name, {"tab", "tabs"}) ? PartRole::Tab : PartRole::Choice;
  if (part.Get<Button>() && part.ChildCount() <= 1) {
    const bool isSmall =
        HasWord(name, {"back", "close", "exit", "film", "help", "info", "photo", "rescan", "settings"});
    return isSmall ? PartRole::Corner : PartRole::Action;
  }
  if (part.Get<ScrollView>()) return PartRole::List;
  if (part.Get<Selectable>() && part.ChildCount() <= 1) return PartRole::Choice;
  if (part.ChildCount() == 0 && (part.Get<Image>() || part.Get<RawImage>())) return RoleOfImage(part);
  return PartRole::Group;
}

bool IsBadge(const SceneObject& part) {
  return !part.Get<Selectable>() && HasWord(part.Name(), {"alert", "dot", "notif", "notification", "unread"});
}

SceneObject* HostOf(const SceneObject& part, const std::vector<SceneObject*>& siblings) {
  const bool isBadge = IsBadge(part) || HasWord(part.Name(), {"badge"});
  if (part.Get<Selectable>() || (!isBadge && !part.Get<Text>())) return nullptr;
  const std::string name = ReadableName(part.Name());
  std::string subject = name;
  for (size_t last; (last = subject.rfind(' ')) != subject.npos; subject.erase(last)) {
    const bool saysKind = HasWord(std::string_view(subject).substr(last),
                                  {"alert", "amount", "badge", "count", "counter", "dot", "label", "notif",
                                   "notification", "text", "txt", "unread", "value"});
    if (!saysKind) break;
  }
  if (subject == name) return nullptr;
  const auto host = std::find_if(siblings.begin(), siblings.end(), [&](const SceneObject* other) {
    if (other == &part || !ReadableName(other->Name()).starts_with(subject + ' ')) return false;
    return isBadge ? bool(other->Get<Selectable>()) : RoleOf(*other) == PartRole::Gauge;
  });
  return host == siblings.end() ? nullptr : *host;
}

}  // namespace Engine
