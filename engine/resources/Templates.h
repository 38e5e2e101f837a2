// Objects as XML, from which scenes, panels, rows and board objects are copied.
//
//     <templates>
//         <node name="CoinRow" from="Row" position="0,-40">
//             <Label text="Coins" size="28"/>
//             <CoinRow amount="Amount" icons="Icons/Left, Icons/Right"/>
//             <node name="Amount" from="NumberLabel"/>
//             <node name="Close" from="CloseButton"><Button click="CoinRow.OnClickClose"/></node>
//         </node>
//     </templates>
//
// An element is a component, its attributes are the described fields; a record or list is a child element named after
// the field. References are paths to nodes, from the node that names them. `from` places another template there and
// may change what is in it, by a path also further down: `<node name="View/Rows">`. A field left out keeps its value;
// what a class doesn't know is reported.
#pragma once

#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/SceneObject.h"

class Templates {
public:
    // Knows all templates in the XML files below the folder; those of a later folder replace earlier ones.
    static void AddFolder(const std::filesystem::path& folder);
    // Knows the templates of one text, for downloaded groups and tests.
    static void AddText(std::string_view xml, std::string source);
    static void Clear();

    // The template itself, read on first use: it never wakes, but may be looked at. None when there is none.
    static const SceneObject* Find(std::string_view name);
    // A copy, or none.
    static SceneObject* Make(std::string_view name, SceneObject* parent = nullptr);
    static bool Has(std::string_view name);
    static std::vector<std::string> Names();

    // Everything wrong in what was read so far: file, node and what.
    static const std::vector<std::string>& Problems();
};
