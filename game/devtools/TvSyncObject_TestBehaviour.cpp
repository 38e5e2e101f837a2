/*
 * Tests JSON, SHA-256 and the keyed save dictionary when the component starts, and writes each
 * verdict to the debug log, failures as errors. Each test opens a Banner, whose lifetime frames
 * its lines in the log, and reports through Check or Compare. The tests for integer keys and
 * boxing are left out of the start and run only on call.
 */
#include "game/devtools/TvSyncObject_TestBehaviour.h"

#include <any>

#include "engine/io/Base64.h"
#include "engine/io/Digest.h"
#include "engine/io/Json.h"
#include "game/core/DebugTool.h"
#include "game/devtools/ServerDataCtrl.h"
#include "game/save/storage/TvSyncObject.h"

DESCRIBE(TvSyncObject_TestBehaviour, Test_IntegerKeys, Test_Boxing)

namespace {

struct Banner {
    explicit Banner(std::string name) : name(std::move(name)) {
        // The member is read through this, since the parameter of the same name has been moved
        // from. The destructor logs the end line on each way out of a test, an exception that is
        // caught further up included.
        DebugTool::Log(" ===== START TEST: {} =====", this->name);
    }
    ~Banner() { DebugTool::Log(" ===== END TEST: {} =====", name); }
    std::string name;
};

void Check(const char* what, bool isRight) {
    if (isRight)
        DebugTool::Log("{}: PASSED!", what);
    else
        DebugTool::LogError("{}: FAILED!", what);
}
// V is deduced from both values, so they must have the very same type: an int beside a float
// doesn't compile. Floats are compared exactly, without a tolerance.
template <class V>
void Compare(const char* what, V expected, V result) {
    if (expected == result)
        DebugTool::Log("{}: PASSED!", what);
    else
        DebugTool::LogError("{}: FAILED!  expected={} result={}", what, expected, result);
}

constexpr const char* sentence = R"(The quick brown fox "jumps" over the lazy dog.)";

void Test_Json() {
    Banner banner("JSON");
    constexpr const char* sample =
        R"({"array":[1.44,2,3,"hello",15],"obj":{"key1":"value1","key2":256},)"
        R"("str":"The quick brown fox \"jumps\" over the lazy dog.","unicode":"ぁ Menú sesión",)"
        R"("int":65536,"float":3.1415926,"b":true,"null":null})";
    const Json root = JsonHelper::Parse(sample);
    // The nested object is written to text and parsed again on its way into the record, so its
    // check below covers a round trip as well.
    struct {
        Json array, obj;
        std::string str, unicode;
        int _int;
        float _float;
        bool b;
    } const record{root.at("array"),        JsonHelper::Parse(JsonHelper::ToText(root.at("obj"))),
                   root.at("str"),          root.at("unicode"),
                   root.at("int"),          root.at("float"),
                   root.at("b").get<bool>()};
    Check("decode int", record._int == 65536);
    // Read as a float on purpose: 1.44 as a double and 1.44f are different numbers.
    Check("decode float", record.array.at(0).get<float>() == 1.44f);
    Check("decode string", record.str == sentence);
    Check("decode unicode", record.unicode == "ぁ Menú sesión");
    Check("decode nested int", record.obj.at("key2") == 256);
    const std::string again = JsonHelper::ToText(root);
    DebugTool::Log("{}", again);
    DebugTool::Log("{}", sample);
    // Compares the whole text, so the writer must keep the order of the keys, which isn't
    // alphabetical, add no spaces, leave the letters beyond ASCII unescaped and print 3.1415926
    // with the same digits.
    Check("re-encode json", again == sample);
}

void Test_Hash() {
    Banner banner("SHA256 Hash");
    const std::string published = "15e2b0d3c33891ebb0f1ef609ec419420c20e320ce94c65fbc8c3312448eb225";
    // Hex digits become bytes and then Base64 on both sides, so the case of the hex letters
    // doesn't matter. Three pieces must give the same digest as the joined text "123456789".
    auto check = [&](const char* what, const std::string& digest) {
        const std::string text = Base64::Encode(ServerDataCtrl::Crypter::fromHexString(digest));
        DebugTool::Log("{}", text);
        Check(what, text == Base64::Encode(ServerDataCtrl::Crypter::fromHexString(published)));
    };
    check("multi-hash", Digest::Sha256({"123", "456", "789"}));
    check("single-hash", Digest::Sha256("123456789"));
}

// The numbers 0 to 3 appear as keys in the JSON text expected below, so a new order would break
// that check. TestMissing is never set.
enum Keys { TestInt, TestFloat, TestBool, TestNested, TestMissing };

void Test_TvSyncData() {
    Banner banner("TvSyncData");
    TvSyncObject a, b;
    auto fill = [](TvSyncObject& data, int whole, float number) {
        data.SetValue(TestInt, whole);
        data.SetValue(TestFloat, number);
        data.SetValue(TestBool, true);
    };
    fill(a, 3, 3.14159f);
    fill(b, 345, 7.89f);
    // b is filled before it goes into a, so the nested checks hold whether SetValue copies it or
    // shares it.
    a.SetValue(TestNested, b);
    Compare("int", 3, a.GetInt(TestInt));
    Compare("float", 3.14159f, a.GetFloat(TestFloat));
    Compare("bool", true, a.GetBool(TestBool));
    // A missing key must read as 0; an exception counts as a failure too, and is caught so that
    // the checks after it still run.
    try {
        Check("missing value", a.GetInt(TestMissing) == 0);
    } catch (const std::exception& error) {
        DebugTool::LogError("missing value: FAILED!  Exception caught: {}", error.what());
    }
    const TvSyncObject nested = a.GetSyncObject(TestNested);
    Compare("nested int", 345, nested.GetInt(TestInt));
    Compare("nested float", 7.89f, nested.GetFloat(TestFloat));
    Compare("nested bool", true, nested.GetBool(TestBool));

    const std::string json = a.WriteToJson();
    DebugTool::Log("{}", json);
    // Keys must come in the order of their numbers, and floats in short form: 3.14159f widened to
    // a double would print more digits.
    Check("json encoding", json == R"({"0":3,"1":3.14159,"2":true,"3":{"0":345,"1":7.89,"2":true}})");
    const TvSyncObject decoded(json);
    Compare("decoded int", 3, decoded.GetInt(TestInt));
    Compare("decoded float", 3.14159f, decoded.GetFloat(TestFloat));
    Compare("decoded bool", true, decoded.GetBool(TestBool));

    try {
        // An int read as a float must throw a conversion error; returning a converted 3 would be a
        // failure.
        a.GetValue<float>(TestInt);
        DebugTool::LogError("invalid value: FAILED!  expected InvalidCastException, got nothing.");
    } catch (const SyncConversionError& error) {
        DebugTool::Log("invalid value: PASSED!  Exception caught: {}", error.what());
    } catch (const std::exception& error) {
        DebugTool::LogError("invalid value: FAILED!  expected InvalidCastException, received: {}", error.what());
    }
}

}  // namespace

void TvSyncObject_TestBehaviour::Started() {
    Test_Json();
    Test_Hash();
    Test_TvSyncData();
}

void TvSyncObject_TestBehaviour::Test_IntegerKeys() {
    Banner banner("integer keys");
    const Json root = JsonHelper::Parse(R"({1:[1.44,2,3,"hello",15],2:{"key1":"value1","key2":256},3:")" +
                                        std::string(R"(The quick brown fox \"jumps\" over the lazy dog. "})"));
    // Standard JSON wants its keys in quotes, so a reader that refuses these gets a warning, not
    // an error.
    if (root.is_object())
        DebugTool::Log("integer keys: PASSED!");
    else
        DebugTool::LogWarning("integer keys: the reader doesn't take them");
}

// Plain values among values of any kind.
void TvSyncObject_TestBehaviour::Test_Boxing(const std::string& text) {
    constexpr int Format = 4;
    struct SyncInt {
        int value;
    };
    static const SyncInt SyncFormat{Format};
    static std::map<int, std::any> boxed;
    boxed = {{0, Format},
             {1, SyncInt{Format}},
             {2, SyncFormat},
             {3, Format},
             {4, text.empty() ? std::optional<int>() : std::optional(Format)},
             {5, SyncInt{Format}}};
    // any_cast needs the exact type that was stored: a plain int under this key would throw
    // std::bad_any_cast.
    std::any_cast<SyncInt>(boxed[5]);
}
