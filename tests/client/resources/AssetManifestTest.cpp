/*
 * Checks how the list of asset bundles is written, read and compared, with everything built in
 * memory. Bytes from WriteManifest, or from the headers' own Save, go back through ReadAssetBytes
 * into a list of items, through ManifestReader into callbacks, or into AssetLoader, which links
 * each asset to what it needs. Input that is cut short, very deep or points outside the asset
 * folder is tried as well. The comparison at the end needs no bytes: it takes two lists and what
 * was fetched before, and says what to download and what to drop.
 */
#include "client/resources/manifest/AssetManifest.h"

#include <gtest/gtest.h>

#include "client/resources/AssetLoader.h"
#include "engine/base/Log.h"

namespace client {

namespace {

// The panel needs the common bundle twice, directly and through the icons. Its total is therefore
// 100 + 50 + 7 = 157, not 164.
std::vector<uint8_t> Example() {
    return WriteManifest({
        {"uipanel", "uipanel/uipanel_5001.asset", "Bag", 100, "aa", {"shared/common.asset", "uiatlas/uiatlas_1.asset"}},
        {"uiatlas", "uiatlas/uiatlas_1.asset", "Icons", 50, "bb", {"shared/common.asset"}},
        {"shared", "shared/common.asset", "common", 7, "cc", {}},
    });
}

// Keeps expected complaints off the console for one test. The destructor turns it on again even
// when an ASSERT leaves the test early.
class Quiet {
public:
    Quiet() { engine::SetLogToConsole(false); }
    ~Quiet() { engine::SetLogToConsole(true); }
};

} // namespace

TEST(AssetManifest, ReadsWhatWasWritten) {
    AssetItems items;
    ASSERT_TRUE(ReadAssetBytes(Example(), items));
    ASSERT_EQ(items.All().size(), 3u);
    EXPECT_EQ(items.Find("shared/common.asset")->AssetMd5, "cc");
    EXPECT_EQ(items.Find("uipanel/uipanel_5001.asset")->AssetSize, 100);
    EXPECT_EQ(items.Find("other"), nullptr);

    std::vector<uint8_t> bytes = Example();
    int32_t total = 0;
    ManifestReader reader;
    reader.onAsset = [&](const TypeHeader& type, const AssetHeader& asset) {
        if (type.name == "uipanel")
            total = asset.totalSize;
    };
    reader.onDependency = [](const DepHeader&) {};
    reader.Read({bytes});
    EXPECT_EQ(total, 157) << "what two bundles need counts once";
}

TEST(AssetManifest, EndingAnywhereEarlyIsDamage) {
    Quiet quiet;
    std::vector<uint8_t> whole = Example();
    // Starts with no bytes at all and ends one byte short of the whole.
    for (size_t size = 0; size < whole.size(); ++size) {
        AssetItems items;
        // The last bytes are a digest, which may be missing without being noticed at this level.
        bool read = ReadAssetBytes(std::span(whole).first(size), items);
        EXPECT_EQ(read, false) << size;
    }
}

TEST(AssetManifest, AnEndlessChainOfNeedsIsCutIntoPieces) {
    Quiet quiet;
    // Long enough that one nested call per link would use up the stack.
    constexpr int length = 200'000;
    std::vector<uint8_t> bytes;
    FileHeader{FileHeader::expectedName, 0, 1}.Save(bytes);
    TypeHeader{"chain", 0, length}.Save(bytes);
    for (int i = 0; i < length; ++i) {
        AssetHeader{"chain/" + std::to_string(i), "x", 1, 1, "aa", 1}.Save(bytes);
        // Each asset needs the next one. The last names chain/200000, which has no entry of its
        // own, and loading still succeeds.
        DepHeader{"chain/" + std::to_string(i + 1), "x", 1, "aa"}.Save(bytes);
    }
    EXPECT_TRUE(AssetLoader::LoadXmlByte(bytes));
    AssetData* first = AssetLoader::FindAssetData("chain/0");
    ASSERT_TRUE(first);
    first->DependLoading(AssetLoadingState::ALT_None); // goes down the whole chain
}

TEST(AssetManifest, NamesThatLeadOutsideAreLeftOut) {
    Quiet quiet;
    AssetItems items;
    // Bad names are dropped one by one and don't make the reading fail. The two dots in
    // a/..b.asset only begin a file name and are no step upwards, so it stays.
    EXPECT_TRUE(ReadAssetBytes(WriteManifest({{"a", "../../etc/passwd", "x", 1, "aa", {}},
                                              {"a", "/etc/passwd", "x", 1, "aa", {}},
                                              {"a", "a/..b.asset", "x", 1, "aa", {}}}),
                               items));
    ASSERT_EQ(items.All().size(), 1u);
    EXPECT_EQ(items.All()[0].AssetName, "a/..b.asset");
}

TEST(AssetManifest, TheDiffFetchesWhatHasAnotherDigest) {
    Quiet quiet;
    auto items = [](std::initializer_list<AssetItem> list) {
        AssetItems all;
        for (const AssetItem& item : list)
            all.Add(item.AssetName, item.AssetSize, item.AssetMd5);
        return all;
    };
    // Only digests decide: "same" has another size but isn't fetched. "fetched" is old locally,
    // but its new digest d is already noted as downloaded. "refetched" matches locally, yet the
    // note says otherwise, and the note wins. An entry without a digest is never fetched.
    AssetItems server = items({{"same", 1, "a"},
                               {"changed", 1, "b"},
                               {"new", 1, "c"},
                               {"fetched", 1, "d"},
                               {"refetched", 1, "e"},
                               {"nodigest", 1, ""},
                               {"shared/kept.asset", 1, "f"}});
    AssetItems local = items({{"same", 2, "a"},
                              {"changed", 1, "old"},
                              {"fetched", 1, "old"},
                              {"refetched", 1, "e"},
                              {"shared/kept.asset", 1, "f"}});
    UpdateList list =
        DiffManifests(server, local, {{"fetched", "d"}, {"refetched", "other"}}, {"kept.asset", "old.asset"});
    std::vector<std::string> names;
    for (const AssetItem& item : list.download)
        names.push_back(item.AssetName);
    EXPECT_EQ(names, (std::vector<std::string>{"changed", "new", "refetched"}));
    EXPECT_EQ(list.unusedShared, std::vector<std::string>{"old.asset"});
    // An empty server list more likely means a failed download than a server without assets, so
    // nothing is called unused.
    EXPECT_TRUE(DiffManifests({}, local, {}, {"old.asset"}).unusedShared.empty());
}

} // namespace client
