#include "engine/interface/untold_labels.h"

#include "engine/core/name_words.h"
#include "engine/interface/shown_graphics.h"
#include "engine/interface/text.h"

namespace Engine {

namespace {

bool SaysItsName(const Text& text) {
  const SceneObject& object = text.Owner();
  if (!text.WasSet()) return text.Rect().Automatic.IsPlaced && object.ChildCount() == 0;
  // The label of a button bears the button's name.
  const std::string& said = text.GetText();
  return !said.empty() &&
         (said == LabelFor(object.Name()) || (object.Parent() && said == LabelFor(object.Parent()->Name())));
}

}  // namespace

std::vector<std::string> UntoldLabels(World& world) {
  std::vector<std::string> found;
  for (const ShownGraphic& shown : ShownGraphics(world)) {
    const auto* const text = dynamic_cast<const Text*>(shown.Graphic.Get());
    if (text && shown.Alpha > 0 && SaysItsName(*text))
      found.push_back(text->Owner().Path() + ": " + text->GetText());
  }
  return found;
}

}  // namespace Engine
