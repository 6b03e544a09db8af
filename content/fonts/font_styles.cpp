#include "content/fonts/font_styles.h"

#include "content/fonts/font_manager.h"
#include "engine/interface/interface_system.h"
#include "engine/interface/part_role.h"
#include "engine/interface/selectable.h"
#include "engine/rendering/material.h"
#include "engine/scene/template.h"

namespace Zal {

using Engine::PartRole;

namespace {

const char* StyleFor(const Engine::Text& text) {
  const Engine::SceneObject* const above = text.Owner().Parent();
  if (above && above->Get<Engine::Selectable>()) return FontStyles::BUTTON;
  switch (text.Rect().Automatic.Role) {
    case PartRole::Title:
      return FontStyles::TITLE;
    case PartRole::Badge:
    case PartRole::Caption:
    case PartRole::Counter:
      return FontStyles::NUMBER;
    default:
      return FontStyles::TEXT;
  }
}

}  // namespace

FontStyles::FontStyles(Engine::World& world) : _world(world) {
  Engine::InterfaceSystem::Of(world);  // which finds out what the texts are for, before they get their styles
  _listeners.Add(world.Get<Engine::Templates>().Built, this, &FontStyles::StyleTemplate);
}

void FontStyles::StyleTemplate(Engine::SceneObject& root) {
  for (const auto& text : root.GetAllBelow<Engine::Text>(Engine::Search::All))
    if (!text->Font) Apply(*text, StyleFor(*text));
}

void FontStyles::Apply(Engine::Text& text, const std::string& style) {
  const auto [known, isNew] = _styles.try_emplace(style);
  if (isNew) {
    known->second = {Engine::New<Engine::Font>(), Engine::New<Engine::Material>()};
    Fill(style, known->second);
  }
  text.Font = known->second.Font;
  text.Material = known->second.Material;
}

void FontStyles::Fill(const std::string& style, const Shared& shared) {
  if (!FontManager::IsValid()) return;
  FontManager::FontAssetLinks links = FontManager::Instance().RequestFontStyle(style);
  if (!links.Font) links.Font = FontManager::Instance().RequestMinimalFont();
  *shared.Font = links.Font ? *links.Font : Engine::Font();
  *shared.Material = links.Material ? *links.Material : Engine::Material();
}

void FontStyles::Refresh() {
  for (const auto& [style, shared] : _styles) Fill(style, shared);
  Engine::InterfaceSystem::Of(_world).HasChanged = true;  // texts may take more or less room now
}

}  // namespace Zal
