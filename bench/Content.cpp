// Copying a template, reading all templates, and reading table text, each beside the plainest code for it.
#include <benchmark/benchmark.h>

#include <fstream>
#include <pugixml.hpp>

#include "engine/resources/Resources.h"
#include "engine/resources/Templates.h"
#include "engine/scene/Scene.h"
#include "game/core/tables/ExcelTextDatabase.h"

// ---- copying a template of 10 nodes, each with a component ----

static void CopyOf10Nodes(benchmark::State& state) {
    std::string text = "<node name='Row'><SpriteRenderer/>";
    // Nine children and the row itself make ten nodes with ten components.
    for (int i = 1; i < 10; ++i) text += fmt::format("<node name='Child{}'><SpriteRenderer/></node>", i);
    Templates::AddText(text + "</node>", "benchmark");
    const SceneObject* row = Templates::Find("Row");
    for (auto _ : state) {
        // Ending and freeing belong to the pass: copies would otherwise pile up in memory, and the
        // plain version frees its copy within the loop as well.
        SceneObject::Copy(*row).Destroy();
        Scene::EndDestroyed();
        Scene::FreeEnded();
    }
    Scene::Reset();
    Templates::Clear();
}
BENCHMARK(CopyOf10Nodes);

static void CopyOf10NodesPlain(benchmark::State& state) {
    // About as much data as a small component, with a virtual destructor so that it is freed
    // through a virtual call.
    struct Part {
        std::array<float, 40> fields{};
        virtual ~Part() = default;
    };
    struct Node {
        std::string name;
        std::array<float, 30> place{};
        std::vector<std::unique_ptr<Part>> parts;
        std::vector<std::unique_ptr<Node>> children;

        // A deep copy: unique_ptr can't be copied, so each part and each child gets an allocation
        // of its own, and children are copied by recursion.
        static std::unique_ptr<Node> Copy(const Node& from) {
            auto copy = std::make_unique<Node>();
            copy->name = from.name;
            copy->place = from.place;
            for (const auto& part : from.parts) copy->parts.push_back(std::make_unique<Part>(*part));
            for (const auto& child : from.children) copy->children.push_back(Copy(*child));
            return copy;
        }
    };
    Node row{"Row"};
    for (int i = 1; i < 10; ++i) {
        auto child = std::make_unique<Node>(Node{fmt::format("Child{}", i)});
        child->parts.push_back(std::make_unique<Part>());
        row.children.push_back(std::move(child));
    }
    // With this one, ten nodes have ten parts, as in the template above.
    row.parts.push_back(std::make_unique<Part>());
    // The copy is a temporary and dies at the end of the statement, so its freeing is measured
    // too.
    for (auto _ : state) benchmark::DoNotOptimize(Node::Copy(row));
}
BENCHMARK(CopyOf10NodesPlain);

// ---- reading all templates of the game ----

static void AllTemplates(benchmark::State& state) {
    Resources::AddFolder(Resources::BuiltInFolder());
    for (auto _ : state) {
        // Without this a pass would find the templates of the one before and have less to read.
        Templates::Clear();
        Templates::AddFolder(Resources::BuiltInFolder() / "templates");
        // Asking for each template by name makes sure that work put off until the first use is
        // counted.
        for (const std::string& name : Templates::Names()) benchmark::DoNotOptimize(Templates::Find(name));
    }
    Resources::Clear();
    Scene::Reset();
}
BENCHMARK(AllTemplates);

static void AllTemplatesPlain(benchmark::State& state) {
    for (auto _ : state)
        for (const auto& file :
             std::filesystem::recursive_directory_iterator(Resources::BuiltInFolder() / "templates")) {
            // A new document for each file, so that its freeing counts as well. Folders come up in
            // the walk too and are passed over.
            pugi::xml_document document;
            if (file.is_regular_file()) benchmark::DoNotOptimize(document.load_file(file.path().c_str()));
        }
}
BENCHMARK(AllTemplatesPlain);

// ---- reading 10 MB of table text ----

static const std::string& TableText() {
    // Made at the first call and kept, so both benchmarks read the same text, and making it falls
    // outside their timed loops.
    static const std::string text = [] {
        constexpr int columns = 20;
        std::string text = fmt::format("Num Columns: {}\r\n", columns);
        for (int i = 0; i < columns; ++i) text += fmt::format("Column {}\r\n", i);
        // The size is tested between rows, so the text ends with a whole row and is slightly
        // longer than 10,000,000 characters.
        for (int row = 1; text.size() < 10'000'000; ++row) {
            text += fmt::format("ROW:{}\r\n", row);
            // Steps of two: each pass writes one filled and one empty field, ten of both for the
            // twenty columns. Row 7 begins with d:Value_7_0, e:1, d:Value_7_2.
            for (int i = 0; i < columns; i += 2) text += fmt::format("d:Value_{}_{}\r\ne:1\r\n", row, i);
        }
        return text;
    }();
    return text;
}

static void TableOf10MB(benchmark::State& state) {
    const std::string& text = TableText();
    // The table is a temporary, so the time covers reading and freeing it. Asking for the size
    // merely keeps the result in use.
    for (auto _ : state) benchmark::DoNotOptimize(ExcelTextDatabase(text, "benchmark").Rows.size());
}
BENCHMARK(TableOf10MB);

static void TableOf10MBPlain(benchmark::State& state) {
    const std::string& text = TableText();
    for (auto _ : state) {
        std::vector<std::vector<std::string>> rows;
        // Needs a line break after the last line too, which TableText writes; otherwise `end`
        // would be npos. The step of 2 passes over \r\n.
        for (size_t at = 0, end; at < text.size(); at = end + 2) {
            end = text.find("\r\n", at);
            // A view into the text: a string is allocated only for what is kept. The lines at the
            // head, such as "Column 3", fit none of the three beginnings and are skipped, and the
            // first ROW: comes before the first field, as rows.back() requires.
            std::string_view line(text.data() + at, end - at);
            if (line.starts_with("ROW:"))
                rows.emplace_back();
            else if (line.starts_with("d:"))
                rows.back().emplace_back(line.substr(2));
            else if (line.starts_with("e:"))
                rows.back().emplace_back();
        }
        benchmark::DoNotOptimize(rows.size());
    }
}
BENCHMARK(TableOf10MBPlain);
