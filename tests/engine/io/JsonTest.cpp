/*
 * Checks how the JSON helpers and the XML reader treat untidy input. The opt functions never fail
 * on a wrong kind but return the given default, and unusable JSON text becomes null. Xml::Read
 * fills a document and returns an error text, which is empty on success.
 */
#include "engine/io/Json.h"

#include <gtest/gtest.h>

#include "engine/io/Xml.h"

namespace {

TEST(Json, ReadsTolerantly) {
    Json map = JsonHelper::ParseToJson(
        R"({"number": 5, "text": "5", "half": 1.5, "word": "x", "none": null, "yes": true, "map": {"b": 1, "a": [2]},
            "twice": 1, "big": 3000000000, "twice": 2})");
    for (const char* key : {"number", "text"}) {
        EXPECT_EQ(JsonExtension::optInt(map, key), 5);
        EXPECT_EQ(JsonExtension::optString(map, key), "5");
    }
    // Nothing is cut or bent into an int: 1.5 does not become 1, true does not become 1, and
    // 3000000000 exceeds 2147483647.
    for (const char* key : {"half", "word", "none", "yes", "map", "missing", "big"})
        EXPECT_EQ(JsonExtension::optInt(map, key, -1), -1) << key;
    EXPECT_EQ(JsonExtension::optLong(map, "big"), 3'000'000'000);
    EXPECT_EQ(JsonExtension::optFloat(map, "half"), 1.5f);
    // A map read as text keeps the order of its keys, b before a.
    EXPECT_EQ(JsonExtension::optString(map, "map"), R"({"b":1,"a":[2]})");
    EXPECT_EQ(JsonExtension::optString(map, "none", "default"), "default");
    EXPECT_EQ(JsonExtension::optInt(map, "twice"), 2);
    EXPECT_TRUE(JsonExtension::optJson(map, "map"));
    EXPECT_FALSE(JsonExtension::optArray(map, "map"));
    EXPECT_EQ(JsonExtension::optInt(Json(), "any", 4), 4);
    // The list and the 5 are valid JSON, but just a map is accepted at the top.
    for (const char* text : {"", "words", "[1]", "5", "{\"a\":"})
        EXPECT_TRUE(JsonHelper::ParseToJson(text).is_null()) << text;
}

TEST(Json, WritesShortNumbers) {
    // Widened to double, 7.89f would print as about 7.8899999. The byte FF is not valid UTF-8 and
    // is written as the replacement character.
    Json map = {{"price", JsonHelper::Number(7.89f)}, {"whole", JsonHelper::Number(100)}, {"text", "\xFF龙"}};
    EXPECT_EQ(JsonHelper::ToText(map), "{\"price\":7.89,\"whole\":100,\"text\":\"\uFFFD龙\"}");
}

TEST(Xml, RefusesWhatIsNoSaneDocument) {
    pugi::xml_document document;
    EXPECT_EQ(Xml::Read(document, "<a ss:b='&lt;&#65;'><c/>t<d>x</d></a>"), "");
    EXPECT_STREQ(document.child("a").attribute("ss:b").value(), "<A");
    EXPECT_NE(Xml::Read(document, "<a><b></a>"), "");
    std::string deep;
    // Well formed, but 100,000 levels deep; code that walks such a tree recursively could run out
    // of stack. The refusal leaves the document empty.
    for (int i = 0; i < 100'000; ++i) deep += "<a>";
    for (int i = 0; i < 100'000; ++i) deep += "</a>";
    EXPECT_NE(Xml::Read(document, deep), "");
    EXPECT_FALSE(document.first_child());
    // Entities of a document's own are never made up.
    EXPECT_EQ(Xml::Read(document, "<!DOCTYPE a [<!ENTITY e SYSTEM 'file:///etc/passwd'>]><a>&e;</a>"), "");
    EXPECT_STREQ(document.child("a").child_value(), "&e;");
}

}  // namespace
