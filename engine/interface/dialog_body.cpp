#include "engine/interface/dialog_body.h"

#include <algorithm>

#include "engine/interface/image.h"

namespace Engine {

void DialogBody::AddTo(SceneObject& dialog) {
  // What stands on another part moves with that.
  const auto roleOf = [](SceneObject* part) {
    const AutomaticPlace& place = RectOf(*part).Automatic;
    return place.Host ? RectOf(*place.Host).Automatic.Role : place.Role;
  };
  std::vector<SceneObject*> parts = dialog.Children();
  // Tabs stay in sight, with what stands above them.
  const bool hasTabs = std::any_of(parts.begin(), parts.end(),
                                   [&](SceneObject* part) { return roleOf(part) == PartRole::Tab; });
  const PartRole last = hasTabs ? PartRole::Tab : PartRole::Title;
  std::erase_if(parts,
                [&](SceneObject* part) { return roleOf(part) <= last || roleOf(part) >= PartRole::Action; });
  if (parts.empty()) return;
  SceneObject& body = dialog.AddChild("Body");
  body.SetSiblingIndex(parts.front()->SiblingIndex());
  body.Add<Image>().SetAlpha(0);  // fingers hold on to it between the parts
  DialogBody& view = body.Add<DialogBody>();
  view.ScrollsHorizontally = view.ClipsContent = false;
  SceneObject& content = body.AddChild("Content");
  view.Content = RectOf(content);
  for (SceneObject* part : parts) part->SetParent(&content);
}

Ref<DialogBody> DialogBody::Of(const SceneObject& dialog) {
  for (const SceneObject* part : dialog.Children()) {
    if (const Ref<DialogBody> body = part->Get<DialogBody>()) return body;
  }
  return nullptr;
}

}  // namespace Engine
