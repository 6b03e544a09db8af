/*
 * Runs the loader in a small world of its own, with a temporary folder for the package and a local
 * server for the content network. The tests write their tables, start the loader in a given locale
 * and compare what Localize answers. Files of the package are there at once, whereas downloads and
 * bundles need steps of the world, which WaitUntil makes. The last test checks the functions that
 * fill places in texts.
 */
#include <gtest/gtest.h>

#include "base/localisation/localization_manager.h"
#include "content/bundles/asset_bundle_manager.h"
#include "content/cdn/cdn_asset_downloader.h"
#include "content/localization/localization_loader.h"
#include "core/util/localize.h"
#include "engine/core/contains.h"
#include "engine/device/device.h"
#include "engine/files/directories.h"
#include "engine/files/temporary_folder.h"
#include "engine/tasks/repeat_until.h"
#include "engine/web/test_server.h"
#include "events/shell_events.h"

namespace Zal {
namespace {

using Engine::TestServer;

// Sets up what the tests share: a package with system texts in English and French only, which
// makes any other language unsupported, and the managers for bundles and downloads. Tables must be
// written before the loader reads them.
class LocalizationLoaderTest : public testing::Test {
 protected:
  LocalizationLoaderTest() {
    _world.Set(std::make_shared<Engine::Directories>(Engine::Directories::Below(_folder.Path(), _folder)));
    for (const std::string language : {"English", "French"}) {
      // The text of HELLO is the name of its language, so one look-up shows which file was loaded.
      Write("System", language, R"({"HELLO": ")" + language + R"("})");
    }
    _world.AddObject("Bundles").Add<AssetBundleManager>();
    _world.AddObject("Downloads").Add<CdnAssetDownloader>().CdnUrl = "http://" + _server.Address() + "/cdn/";
  }
  void Write(const std::string& table, const std::string& language, const std::string& json) {
    _folder.Write("Localization/System/Localization_TAMRIK_2_" + table + "_" + language + ".json", json);
  }
  LocalizationLoader& StartIn(const std::string& locale) {
    // The locale has to be set first, because the loader reads it once when it is created.
    _world.Get<Engine::Device>().Locale.Name = locale;
    return _world.AddObject("Texts").Add<LocalizationLoader>();
  }
  static void LoadSystemTexts(LocalizationLoader& loader) {
    loader.LoadFromStreamingAssets(std::string(LocalizationConfig::SYSTEM_FOLDER),
                                   std::string(LocalizationConfig::SYSTEM_PREFIX));
  }
  template <class Condition>
  void WaitUntil(Condition isTrue) {
    // Each round steps the world so that answers can arrive; a condition that never comes true
    // fails the test.
    EXPECT_TRUE(Engine::RepeatUntil(isTrue, [this] { _world.Step(); }));
  }

  // Gives the tables "Main" and answers everything else with an error.
  TestServer _server{[](int socket) {
    // The language is part of the path, so the answer shows which one the loader asked for.
    const std::string request = TestServer::ReceiveRequest(socket);
    const bool isFrench = Engine::Contains(request, "/cdn/Localization/Main_French.json");
    const bool isEnglish = Engine::Contains(request, "/cdn/Localization/Main_English.json");
    const char* text = isFrench ? R"({"MAIN": "oui"})" : isEnglish ? R"({"MAIN": "yes"})" : "";
    TestServer::Respond(socket, isFrench || isEnglish ? "200 OK" : "404 Not Found", text);
  }};
  // Declared before the world and so destroyed after it: the objects in the world can use the
  // folder and the server to their end.
  Engine::TemporaryFolder _folder;
  Engine::World _world;
};

TEST_F(LocalizationLoaderTest, SpeaksTheDevicesLanguageWhereItCan) {
  LocalizationLoader& loader = StartIn("fr-CA");
  LoadSystemTexts(loader);
  EXPECT_EQ(Localize("HELLO"), "French");
  // The package has no Thai file, so the loader falls back to English. The system table is read
  // again within this call, and no waiting is needed.
  loader.SetLanguage(DeviceLanguage::Thai);
  EXPECT_EQ(loader.GetCurrentLanguage(), DeviceLanguage::English);
  EXPECT_EQ(Localize("HELLO"), "English") << "loaded anew";
}

TEST_F(LocalizationLoaderTest, BrokenTablesAreLeftOut) {
  Write("Broken", "English", "[");
  // Thai isn't supported, so the files with the suffix "English" are the ones read.
  LocalizationLoader& loader = StartIn("th");
  // The good table comes last to show that neither broken JSON nor a missing file keeps the next
  // from loading.
  for (const std::string table : {"Broken", "Missing", "System"}) {
    loader.LoadFromStreamingAssets("Localization/System", "Localization_TAMRIK_2_" + table);
  }
  EXPECT_FALSE(loader.IsLoaded("Localization_TAMRIK_2_Broken"));
  EXPECT_EQ(Localize("HELLO"), "English");
  loader.Unload("Localization_TAMRIK_2_System");
  // A key without a text comes back in brackets.
  EXPECT_EQ(Localize("HELLO"), "[HELLO]");
}

TEST_F(LocalizationLoaderTest, DownloadsFollowTheLanguage) {
  LocalizationLoader& loader = StartIn("en");
  std::string log;
  const auto logs = [&](const std::string& file, bool success) {
    log += file + (success ? " there, " : " missing, ");
  };
  loader.LoadFromCDN("Main", logs);
  // The first request is still on its way, so this one only replaces the callback; the log below
  // therefore has Main once.
  loader.LoadFromCDN("Main", logs);
  // An asset that the loader never asked for must leave no trace in the log.
  EventDelegate::FireOnAssetLoaded(true, "Other.json", nullptr);
  WaitUntil([&] { return loader.IsLoaded("Main"); });
  EXPECT_EQ(Localize("MAIN"), "yes");
  // The server answers this with 404, which reaches the callback as a failure.
  loader.LoadFromCDN("Nothing", logs);
  WaitUntil([&] { return log.ends_with("missing, "); });
  EXPECT_EQ(log, "Main_English.json there, Nothing_English.json missing, ");

  int reloads = 0;
  loader.OnLocalizationReloaded.Add([&](Orvex::LocalizationManager&) { reloads++; });
  loader.SetLanguage(DeviceLanguage::French, logs);
  EXPECT_EQ(reloads, 1);
  // The old tables are gone and the French one is still being downloaded, so for now there is only
  // the key.
  EXPECT_EQ(Localize("MAIN"), "[MAIN]");
  WaitUntil([&] { return loader.IsLoaded("Main"); });
  EXPECT_EQ(Localize("MAIN"), "oui");
  // The table was loaded before, so its new download reports to the callback given to SetLanguage.
  EXPECT_TRUE(log.ends_with("Main_French.json there, "));
}

TEST_F(LocalizationLoaderTest, ATableMayComeInABundle) {
  // The names follow GetFileName, a prefix and a language: "Shop_French.json".
  const auto table = [](const std::string& language, const std::string& text) {
    return Engine::BundledAsset{.Type = "TextAsset",
                                .Name = "Shop_" + language + ".json",
                                .Facts = {.Content = R"({"BUY": ")" + text + R"("})"}};
  };
  _folder.Write("bundles/texts",
                Engine::WriteBundle({.Assets = {table("English", "Buy"), table("French", "Acheter")}}));
  LocalizationLoader& loader = StartIn("en");
  std::string bundle;
  loader.LoadFromBundle("texts", "Shop", [&](const std::string& name) { bundle = name; });
  // Shop is in no list of the loader yet, so the reload passes it by. It comes out French because
  // OnBundleLoaded makes the file's name only when the bundle is there.
  loader.SetLanguage(DeviceLanguage::French);
  WaitUntil([&] { return !bundle.empty(); });
  EXPECT_EQ(Localize("BUY"), "Acheter") << "also when the language changes meanwhile";
  loader.SetLanguage(DeviceLanguage::English);
  // Now Shop is among the loaded tables and is fetched from its bundle again, which takes some
  // steps.
  WaitUntil([&] { return loader.IsLoaded("Shop"); });
  EXPECT_EQ(Localize("BUY"), "Buy");
}

TEST_F(LocalizationLoaderTest, PlacesInTextsAreFilled) {
  // Replaces the English file from the constructor. DNA has its own key as its text, and BAD has
  // two closed places, one with a number too high for two variables.
  Write("System", "English", R"({"TWO": "{0} and {1}, {0}", "DNA": "DNA", "BAD": "{0} {9}{0:",
                                 "IDS_SHORT_DATE_FORMAT": "{0} {1} {2}", "IDS_MARCH_SHORT": "Mar"})");
  LoadSystemTexts(StartIn("en"));
  using Loader = LocalizationLoader;
  const auto fill = &Loader::ReplaceLocArgWithVariables;
  EXPECT_EQ(fill("", {}), "INVALID_STRING - missing key");
  EXPECT_EQ(fill("TWO", std::nullopt), "{0} and {1}, {0}");
  EXPECT_EQ(fill("TWO", {{"DNA", "5"}}), "DNA and 5, DNA");
  // Two places less one variable leave 1; with three variables below it is -1.
  EXPECT_EQ(fill("TWO", {{"5"}}), "INVALID_STRING - missing 1 parameters");
  EXPECT_EQ(fill("TWO", {{"1", "2", "3"}}), "INVALID_STRING - missing -1 parameters");
  EXPECT_EQ(fill("BAD", {{"1", "2"}}), "INVALID_STRING");
  EXPECT_EQ(fill("UNKNOWN", {{"1"}}), "[UNKNOWN]");

  EXPECT_EQ(Loader::ReplaceLocKeysWithData("Hi ${Name}, ${x}", {{"name", "Rex"}}), "Hi Rex, INVALID_STRING");
  // Two places allow two passes: the first gives "${b}2", the second "22".
  EXPECT_EQ(Loader::ReplaceLocKeysWithData("${a}${b}", {{"a", "${b}"}, {"b", "2"}}), "22");
  EXPECT_TRUE(Loader::ValidateLocalizedString("TWO", ""));
  EXPECT_FALSE(Loader::ValidateLocalizedString("UNKNOWN", "a text is missing"));
  EXPECT_EQ(Loader::GetLocalizedShortDate(Orvex::DateTime(2024, 3, 5)), "5 Mar 2024");
}

}  // namespace
}  // namespace Zal
